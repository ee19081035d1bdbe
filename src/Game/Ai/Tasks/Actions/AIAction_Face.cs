/*
 * Plays a randomly drawn motion on the avatar and runs until the callback given to Play clears
 * isShowing.
 */
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Shows one of the bot's motions.</summary>
public sealed class AIAction_Face : AIActionBase
{
    bool isShowing;

    protected override void OnStart()
    {
        base.OnStart();
        var motions = actor.Core.CharDataOwner.motionShowLst;
        isShowing = motions.Count > 0 && actor.avatar != null;
        if (isShowing) actor.avatar!.Play(motions[Randoms.Range(0, motions.Count)], () => isShowing = false, canIsUI: false, isLoop: false);
    }

    protected override ETaskStatus OnUpdate() => RunningUntil(!isShowing);

    protected override void OnEnd()
    {
        // Still true only if the task ends before that callback, so a finished motion is not
        // stopped.
        if (isShowing && actor.IsAlive()) actor.avatar?.Stop();
    }
}
