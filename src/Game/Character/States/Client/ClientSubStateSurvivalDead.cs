using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Character;

/// <summary>A death for good. The body lies for a moment and is gone.</summary>
public sealed class ClientSubStateSurvivalDead : ClientSubStateDead
{
    /// <summary>How long the others see his body.</summary>
    public const float LyingSeconds = 2;

    Routine? hideDelay;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        Actor.OnSurvivalDeath();
        charCore.CharDataOwner.AssistNum = 0;
        AnnounceDeath();
        // His own kill-cam may have nobody else to show.
        var lyingSeconds = isLocalPlayer && BattleHelper.GetNetManager<PlayerGazeManager>() is { } gaze ? MathF.Max(LyingSeconds, gaze.GetWholeTime() / 1000f) : LyingSeconds;
        hideDelay = Actor.After(lyingSeconds, Actor.HideSelfBody);
    }

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        hideDelay?.Stop();
    }
}
