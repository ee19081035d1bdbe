using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.World;

namespace Tavrin.Ai;

/// <summary>Something that the bot may pick up lies within its reach.</summary>
public sealed class ConditionGoodsNear(CharacterActor actor) : ConditionBase<CharacterActor>(actor)
{
    const float LookSeconds = 2;

    /// <summary>For a transition: it looks only now and then.</summary>
    public static ICondition Throttled(CharacterActor actor) => new ConditionInterval(LookSeconds, new ConditionGoodsNear(actor));

    public static Item? FindGoods(CharacterActor actor) => actor.Get<GoodsGridChecker>()?.Neighbours
        .Select(static goods => goods.IsAlive() ? goods.Get<Item>() : null)
        .FirstOrDefault(item => item != null && actor.Core.ItemNetComp.CanAutoPickupItem(item));

    public override bool Check() => FindGoods(Owner) != null;
}
