/*
 * Looks for goods the bot can pick up, by a search that StateAIPickup also uses to find their
 * place.
 */
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.World;

namespace Tavrin.Ai;

/// <summary>Something that the bot may pick up lies within its reach.</summary>
public sealed class ConditionGoodsNear(CharacterActor actor) : ConditionBase<CharacterActor>(actor)
{
    /// <summary>
    /// Takes the first match in the checker's order, not the nearest; without a checker there is
    /// none.
    /// </summary>
    public static Item? FindGoods(CharacterActor actor) => actor.Get<GoodsGridChecker>()?.Neighbours
        .Select(static goods => goods.IsAlive() ? goods.Get<Item>() : null)
        .FirstOrDefault(item => item != null && actor.Core.ItemNetComp.CanAutoPickupItem(item));

    public override bool Check() => FindGoods(Owner) != null;
}
