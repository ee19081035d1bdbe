using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Its enemy fires shots, or has had little time to begin.</summary>
public sealed class AIConditional_EnemyFights : AIConditionalBase
{
    const float PatienceSeconds = 6;

    protected override bool Holds() =>
        controller.AttackTarget.IsAlive() && Time.Now - Math.Max(controller.AttackStartTime, controller.AttackTarget.Core.SyncNetComp.LastShotTime) < PatienceSeconds;
}
