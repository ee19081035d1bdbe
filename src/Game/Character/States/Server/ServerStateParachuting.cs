/*
 * Takes movement away from the owner's client when the flight begins and gives it back when it
 * ends, through ClientAuthority on the NetworkTransform. Airplane is where the flight starts by
 * default. Leaving counts as a failure for the current sub-state, whatever the caller passed.
 */
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>From the airship to the ground. The server moves the character, not its owner.</summary>
public sealed class ServerStateParachuting : ServerStateBase
{
    public override ESubStateType GetFirstSubState() => ESubStateType.Airplane;

    public override void onStateCreate()
    {
        base.onStateCreate();
        addSubSateType(ESubStateType.Airplane, ESubStateType.AirshipJump, ESubStateType.AirshipOpen, ESubStateType.ToGround);
    }

    public override void onEnterState(EStateType oldState)
    {
        base.onEnterState(oldState);
        LetOwnerMove(false);
    }

    public override void onExitState(EStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess: false);
        LetOwnerMove(true);
    }

    /// <summary>
    /// Does nothing for a character without a NetworkTransform.
    /// </summary>
    void LetOwnerMove(bool may)
    {
        if (charCore.Get<NetworkTransform>() is { } movement) movement.ClientAuthority = may;
    }
}
