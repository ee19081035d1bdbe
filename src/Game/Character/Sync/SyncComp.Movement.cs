using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Character;

// How he moves. His own client drives his object, so the server can only ask it to go somewhere.
public sealed partial class SyncComp
{
    /// <summary>A turn that stays the same is told again so often, for those who have come into sight since.</summary>
    const float TurnRepeatSeconds = 0.5f;

    static readonly Vector3 HidingPlace = new(0, -1000, 0);

    Quaternion toldTurn;
    double turnToldAt;

    /// <summary>Client: he has begun or ceased to move, with his figure turned so.</summary>
    public void CallChangeMoveState(bool isMove, Quaternion localRot) => Cmd_IsMove(isMove, localRot);

    /// <summary>Client: puts him somewhere else.</summary>
    public void ClientTeleport(Vector3 pos) => Transform.Position = pos;

    /// <summary>Server: has his client put him somewhere else.</summary>
    public void ChangePlayerPosition(Vector3 pos)
    {
        if (!ServerOff()) TargetRpc_changePlayerPos(Core.SimulatedBy, pos);
    }

    /// <summary>Server: puts him far below the map.</summary>
    public void MakePlayerUnVisible()
    {
        if (ServerOff()) return;
        Transform.Position = HidingPlace;
        Core.Actor.TargetSetPoint(Core.SimulatedBy, HidingPlace, Vector3.Zero);
    }

    [TargetCall]
    void OnTargetRpc_changePlayerPos(Vector3 pos) => ClientTeleport(pos);

    /// <summary>He has fallen off the place where the players wait for the battle.</summary>
    [Command]
    void OnCmd_ResetToReadyPosition()
    {
        if (!MatchRules.IsWarmUp) return;
        Log.logError("玩家出生点降落时间过长，拉回出生点");
        if (BattleHelper.GetNetManager<MapManager>() is not { } map) return;
        map.SetPlayerToReadyPosition(Identity);
        Core.Actor.TargetSetPoint(Core.SimulatedBy, Transform.Position, Maths.ToEuler(Transform.Rotation));
    }

    [Command]
    void OnCmd_SprintState(bool state) => OwnerData.ChangeSprintState(state);

    [Command]
    void OnCmd_InFiveSprint() => EventCenter.fire(Events.BUFFER_TRIGGER_ON_SPRINT_FIVE, NetId);

    [Command]
    void OnCmd_SneakyState(bool state) => OwnerData.ChangeSneakState(state);

    [Command]
    void OnCmd_IsMove(bool flag, Quaternion rot)
    {
        if (!float.IsFinite(rot.LengthSquared())) return;
        OwnerData.ChangeMoveState(flag);
        var turn = Maths.Normalize(rot);
        // A dedicated server hears none of its own calls, and its hit boxes must turn as the figure does.
        if (!IsClient) Core.Actor.TurnModelTo(turn);
        // The command comes in every step that he walks, and mostly with the turn that all know.
        if (turn == toldTurn && Time.Now - turnToldAt < TurnRepeatSeconds) return;
        toldTurn = turn;
        turnToldAt = Time.Now;
        Rpc_ChangePlayerRotation(turn);
    }

    [ClientCall]
    void OnRpc_ChangePlayerRotation(Quaternion rot)
    {
        if (!Core.Actor.IsLocal) Core.Actor.TurnModelTo(rot);
    }
}
