using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Ai;

/// <summary>Succeeds when the enemy is within the bot's range, whatever its weapon.</summary>
public sealed class AIAction_WithinRange : AIActionBase
{
    protected override ETaskStatus OnUpdate() => SuccessIf(
        controller.AttackTarget.IsAlive()
        && BotRules.LevelDistance(Transform.Position, controller.AttackTarget.Transform.Position) <= controller.GetAttackRange());
}
