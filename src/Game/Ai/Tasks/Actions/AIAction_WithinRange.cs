using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Succeeds when the enemy is within the bot's range, whatever its weapon.</summary>
public sealed class AIAction_WithinRange : AIActionBase
{
    protected override ETaskStatus OnUpdate() => SuccessIf(
        controller.AttackTarget.IsAlive()
        && Maths.LevelDistance(Transform.Position, controller.AttackTarget.Transform.Position) <= controller.GetAttackRange());
}
