/*
 * Times a rescue on the rescuer's side while the teammate is held in Rescued. OnCmd_Rescue sets
 * RescueUId and RescueTime before entry, and puts the teammate into Rescued after it. Either the
 * timer reaches Succeed, or an exit by another way sends the teammate back to Weak.
 */
using System.Numerics;
using Tavrin.App;

namespace Tavrin.Character;

/// <summary>Helping a downed teammate up. However it is cut off, the teammate bleeds again and can be rescued anew.</summary>
public sealed class ServerSubStateRescue : ServerTimedSubState
{
    const int FramesBetweenChecks = 3;

    public float RescueTime;

    uint mateId;
    int frames;
    bool hasSucceeded;

    /// <summary>Null once he is gone, dead or thrown back.</summary>
    CharacterNetCore? Mate => CharacterManager.GetCharacterServer(mateId) is { } mate && mate.StateComp.CheckCurSubState(ESubStateType.Rescued) ? mate : null;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        mateId = charCore.Actor.RescueUId;
        frames = 0;
        hasSucceeded = false;
        After(RescueTime, Succeed);
        EventCenter.fire(Events.BUFFER_TRIGGER_RESCUE_STATE, charCore.NetId, mateId, true);
    }

    public override void onStateUpdate()
    {
        frames++;
        // Looks on updates 3, 6, 9 and so on, not on each one.
        if (frames % FramesBetweenChecks == 0 && !(Mate is { } mate && IsWithinReach(mate))) Cancel();
    }

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        EventCenter.fire(Events.BUFFER_TRIGGER_RESCUE_STATE, charCore.NetId, mateId, false);
        if (!hasSucceeded) Mate?.StateComp.ChangeCharState(EStateType.FallDown, ESubStateType.Weak);
    }

    public override void onCharacterDisconnect() => Cancel();

    /// <summary>
    /// Without a rescue row the distance is null, the comparison is false, and he counts as out of
    /// reach.
    /// </summary>
    bool IsWithinReach(CharacterNetCore mate) =>
        Vector3.Distance(charCore.Transform.Position, mate.Transform.Position) <= mate.CharData.GetCurRescueCfg()?.RescueDistance;

    void Succeed()
    {
        var mate = Mate;
        // Must be set before the state change: leaving this sub-state runs onExitState, which
        // would otherwise lay the teammate down again.
        hasSucceeded = true;
        charCore.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.Normal);
        if (mate?.CharData.GetCurRescueCfg() is not { } rescue) return;
        mate.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.Normal);
        charCore.CharDataOwner.RecureOther();
        mate.CharDataOwner.SetCurrentHealth(rescue.RescueHP);
    }
}
