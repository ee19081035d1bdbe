using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>A death for good. The body lies for a moment and is gone.</summary>
public sealed class ClientSubStateSurvivalDead : ClientSubStateDead
{
    const float LyingSeconds = 2;

    Routine? hideDelay;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        Actor.OnSurvivalDeath();
        charCore.CharDataOwner.AssistNum = 0;
        AnnounceDeath();
        hideDelay = Actor.After(LyingSeconds, Actor.HideSelfBody);
    }

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        hideDelay?.Stop();
    }
}
