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

    public Func<uint, bool>? OnFollowerCancelFollowToTeam { get; set; }
    public Action<uint>? OnGroundToTeam { get; set; }

    /// <summary>Server: he has jumped and not landed.</summary>
    public bool IsFlying => serverAirshipManager != null;

    /// <summary>Server: he is on board of the airship, or on his way down from it.</summary>
    public bool IsInAir => IsFlying || BattleHelper.GetNetManager<ParachutingManager>()?.parachutingAirship?.Carries(Core) == true;

    /// <summary>False once he is downed or dead. He then flies on, but his state is no longer the flight's to change.</summary>
    bool IsParachuting => Core.StateComp.CheckCurState(EStateType.ParachutingState);

    public void StartFly() => ServerStartControl();

    public void ServerChangeFlyLevel(FlyLevel level) => serverAirshipManager?.ChangeFlyLevel(level);

    public void StopServerControl()
    {
        IsAllowOpenPara = false;
        serverAirshipManager?.Stop();
        serverAirshipManager?.SceneObject.Destroy();
        serverAirshipManager = null;
    }

    /// <summary>Server: a follower in the air steers himself from now on.</summary>
    public void LeaveTeam()
    {
        if (IsLeaveTeam || serverAirshipManager is not { IsFollowing: true }) return;
        serverAirshipManager.AirshipCancelFollow(Identity);
        IsLeaveTeam = true;
    }

    /// <summary>Server: opens his wings and those of his followers.</summary>
    public void OpenParachute()
    {
        if (ServerOff()) return;
        OpenOwnWings();
        LeaderOpenParaToFollowers();
    }

    void ServerStartControl()
    {
        if (IsFlying) return;
        serverAirshipManager = new SceneObject("ServerControlNode", SceneObject).Add<ServerAirshipManager>();
        serverAirshipManager.OnAirshipToGround = OnAirshipToGround;
        serverAirshipManager.OnAirshipNearGround = () => IsNearGround = true;
        serverAirshipManager.OnAllowOpenPara = () => IsAllowOpenPara = true;
        serverAirshipManager.OnOpenPara = OpenParachute;
        serverAirshipManager.OnLeaderLost = LeaveFormation;
        teamParachutingData = BattleHelper.GetNetManager<TeamManager>()?.GetTeamModel<TeamSurvivalModel>(NetId)?.GetTeamMemberParachutingData(NetId);
        serverAirshipManager.StartFly(Identity, teamParachutingData);
    }

    void TurnTo(float yaw)
    {
        if (serverAirshipManager is { IsFollowing: false } && float.IsFinite(yaw)) Transform.Euler = Transform.Euler with { Y = yaw };
    }

    void OpenOwnWings()
    {
        if (!IsFlying) return;
        IsAllowOpenPara = false;
        if (IsParachuting) Core.StateComp.ChangeCharState(EStateType.ParachutingState, ESubStateType.AirshipOpen);
        else ServerChangeFlyLevel(FlyLevel.OpenPara);
    }

    void OnAirshipToGround()
    {
        // A follower who lands by himself is none of his leader's business any more.
        if (teamParachutingData is { Target: >= 0 }) OnFollowerCancelFollowToTeam?.Invoke(NetId);
        Land();
        LeaderToFollowersToGround();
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
            IsToGround = true;
            StopServerControl();
        }
        OnGroundToTeam?.Invoke(NetId);
    }

    void LeaveFormation()
    {
        OnFollowerCancelFollowToTeam?.Invoke(NetId);
        LeaveTeam();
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
