using System.Numerics;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.World;

public sealed partial class AirshipInteraction
{
    ServerAirshipManager? serverAirshipManager;
    /// <summary>The team's live record of him; null outside a team.</summary>
    TeamParachutingData? teamParachutingData;

    /// <summary>Server: he has jumped and not landed.</summary>
    public bool IsFlying => serverAirshipManager != null;

    /// <summary>Server: he is on board of the airship, or on his way down from it.</summary>
    public bool IsInAir => IsFlying || BattleHelper.GetNetManager<ParachutingManager>()?.parachutingAirship?.Carries(Core) == true;

    /// <summary>False once he is downed or dead. He then flies on, but his state is no longer the flight's to change.</summary>
    bool IsParachuting => Core.StateComp.CheckCurState(EStateType.ParachutingState);

    TeamSurvivalModel? Team => Core.teamModel as TeamSurvivalModel;

    public void StartFly() => ServerStartControl();

    public void ServerChangeFlyLevel(FlyLevel level) => serverAirshipManager?.ChangeFlyLevel(level);

    /// <summary>Server: he has landed.</summary>
    public void StopServerControl()
    {
        Reach(EFlightStage.Landed);
        serverAirshipManager?.Stop();
        serverAirshipManager?.SceneObject.Destroy();
        serverAirshipManager = null;
    }

    /// <summary>Server: a follower in the air steers himself from now on.</summary>
    public void LeaveTeam()
    {
        if (serverAirshipManager is { IsFollowing: true } flight) flight.AirshipCancelFollow();
    }

    /// <summary>Server: opens his wings and those of his followers.</summary>
    public void OpenParachute()
    {
        if (ServerOff()) return;
        OpenOwnWings();
        LeaderOpenParaToFollowers();
    }

    /// <summary>Server: there is no way back up.</summary>
    internal void Reach(EFlightStage stage)
    {
        if (stage > Stage) Stage = stage;
    }

    internal void OnAirshipToGround()
    {
        // A follower who lands by himself is none of his leader's business any more.
        if (teamParachutingData is { Target: >= 0 }) Team?.OnCancelFollow(NetId);
        Land();
        LeaderToFollowersToGround();
    }

    internal void LeaveFormation()
    {
        Team?.OnCancelFollow(NetId);
        LeaveTeam();
    }

    void ServerStartControl()
    {
        if (IsFlying) return;
        Reach(EFlightStage.Falls);
        teamParachutingData = Team?.GetTeamMemberParachutingData(NetId);
        serverAirshipManager = new SceneObject("ServerControlNode", SceneObject).Add<ServerAirshipManager>();
        serverAirshipManager.StartFly(this, teamParachutingData);
    }

    void TurnTo(float yaw)
    {
        if (serverAirshipManager is { IsFollowing: false } && float.IsFinite(yaw)) Transform.Euler = Transform.Euler with { Y = yaw };
    }

    void OpenOwnWings()
    {
        if (!IsFlying) return;
        Reach(EFlightStage.Glides);
        if (IsParachuting) Core.StateComp.ChangeCharState(EStateType.ParachutingState, ESubStateType.AirshipOpen);
        else ServerChangeFlyLevel(FlyLevel.OpenPara);
    }

    void Land()
    {
        if (!IsFlying) return;
        if (IsParachuting)
        {
            Core.StateComp.ChangeCharState(EStateType.ParachutingState, ESubStateType.ToGround);
            Core.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);
        }
        else
        {
            StopServerControl();
        }
        Core.Actor.FallAfterFlight();
        Team?.OnMemberOnGround(NetId);
    }

    void LeaderOpenParaToFollowers() => ForEachFollower(0, static (follower, _) => follower.OpenOwnWings());

    void LeaderToFollowersToGround() => ForEachFollower(0, static (follower, _) =>
    {
        follower.LeaveFormation();
        follower.Land();
    });

    void LeaderDoKillToFollowers(bool complete) => ForEachFollower(complete, static (follower, complete) => follower.DoKill(complete));

    void LeaderDoLocalRotateToFollowers(Vector3 euler, Vector3 add) =>
        ForEachFollower((euler, add), static (follower, tilt) => follower.RpcOnDoLocalRotate(tilt.euler, tilt.add));

    void LeaderFireStateChangedToFollowers(ParachutingAerocraft.FireState state) =>
        ForEachFollower(state, static (follower, state) => follower.RpcOnFireStateChanged(state));

    /// <summary>The team replaces the list when it changes it, so the action may take a follower out.</summary>
    void ForEachFollower<T>(T value, Action<AirshipInteraction, T> action)
    {
        foreach (var id in teamParachutingData?.Follow ?? [])
            if (CharacterManager.GetCharacterServer(id)?.GetNetComponent<AirshipInteraction>() is { } follower) action(follower, value);
    }
}
