/*
 * Moves a jumper by his leader's position instead of his own stick. StartControl looks up his
 * place in the team and subscribes to the leaders' movement event; each event from his own leader
 * places him anew and ends the silence that Step counts. Once the silence has lasted too long,
 * Step calls onLeaderLost. StopFollow ends the subscription.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>Keeps his place behind a leader.</summary>
/// <param name="onLeaderLost">The leader has not flown for a while: he is gone, or has never jumped.</param>
public sealed class ServerAirshipFollow(Action onLeaderLost) : IServerAirshipPoxy
{
    const float PatienceSeconds = 0.5f;

    readonly Subscriptions listeners = new();
    ServerAirshipFollowControl? airshipControl;
    uint targetId;
    float silentSeconds;

    public void StartControl(TeamParachutingData? data, NetworkIdentity player)
    {
        if (data == null || airshipControl != null) return;
        targetId = (uint)data.Target;
        // Without a team nothing is subscribed, so the silence grows from the start and Step
        // reports the leader lost after half a second.
        if (BattleHelper.GetNetManager<TeamManager>()?.GetTeamModel<TeamSurvivalModel>(targetId) is not { } team) return;
        airshipControl = new ServerAirshipFollowControl(player.Transform, team.GetFollowIdx(targetId, player.NetId));
        listeners.Add(Events.SERVER_LEADER_UPDATE_TRANSFORM, OnLeaderMoved);
    }

    public void UpdateJoystick(float h, float v) { }

    public void UpdateCameraAngle(Vector3 angle) { }

    /// <summary>
    /// Ignored here; ServerAirshipManager remembers the level and applies it once he flies alone.
    /// </summary>
    public void ChangeFlyLevel(FlyLevel level) { }

    public void Step()
    {
        silentSeconds += Time.FixedDelta;
        if (silentSeconds > PatienceSeconds) onLeaderLost();
    }

    public void StopControl() { }

    public void StopFollow() => listeners.Clear();

    void OnLeaderMoved(uint leader, Vector3 position, Vector3 euler)
    {
        if (leader != targetId) return;
        silentSeconds = 0;
        airshipControl?.UpdateTransform(position, Maths.Euler(euler));
    }
}
