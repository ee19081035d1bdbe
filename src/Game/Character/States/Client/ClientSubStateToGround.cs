/*
 * Starts the Explore guide when the local player enters the landing; for other characters it adds
 * nothing to the base class.
 */
using Tavrin.App;
using Tavrin.Home;

namespace Tavrin.Character;

/// <summary>The landing.</summary>
public sealed class ClientSubStateToGround : ClientSubStateBase
{
    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        if (isLocalPlayer) EventCenter.fire(Events.MSG_GUIDE_START_INDEX, GuideType.Explore);
    }
}
