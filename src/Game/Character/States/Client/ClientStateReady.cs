/*
 * Starts the movement guide on entry, but only for the local player and only if his CharData marks
 * a real player.
 */
using Tavrin.App;
using Tavrin.Home;

namespace Tavrin.Character;

/// <summary>Waiting for the battle to begin.</summary>
public sealed class ClientStateReady : ClientStateBase
{
    public override void onEnterState(EStateType oldState)
    {
        base.onEnterState(oldState);
        if (isLocalPlayer && charCore.CharData.IsRealPlayer) EventCenter.fire(Events.MSG_GUIDE_START_INDEX, GuideType.Move);
    }
}
