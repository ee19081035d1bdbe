using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Ai;

/// <summary>The poison has begun, and the bot is outside the current circle, or outside the safe one.</summary>
public sealed class ConditionPoisoning(CharacterActor actor, bool outer) : ConditionBase<CharacterActor>(actor)
{
    // As seen from above: the centres lie at sea level, and a bot on a hill is no farther out for it.
    public override bool Check() =>
        BattleHelper.GetNetManager<PoisonCircle>() is { Poisoning: true } circle
        && Maths.LevelDistance(Owner.Transform.Position, outer ? circle.OuterCenter : circle.InnerCenter) > (outer ? circle.OuterRadius : circle.InnerRadius);
}
