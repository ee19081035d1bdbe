/*
 * Stores a character's health share once, on start. Extra health counts in the divisor: 50 of 100
 * + 25 gives 0.4.
 */
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>From 0 to 1; 0 for nobody.</summary>
public sealed class AIAction_HealthPercent : BehaviourTask
{
    public SharedActor target = new();
    public SharedFloat percent = new();

    protected override void OnStart() => percent.Value = target.Present is { } actor ? BotRules.HealthShare(actor.Core.CharData) : 0;
}
