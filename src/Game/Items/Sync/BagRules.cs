using Tavrin.Battle;
using Tavrin.Config;

namespace Tavrin.Items;

/// <summary>What a bag holds and what its contents weigh. The server and the client's bag both count with these.</summary>
public static class BagRules
{
    /// <summary>The row of Battle_Bag whose volume everybody has.</summary>
    const int PocketsRow = 13;

    /// <summary>More than adding up tenths gets wrong.</summary>
    const float Hair = 0.001f;

    /// <summary>The count of ammunition that never runs out, and the total of a bag that holds such a stack.</summary>
    public const int Unlimited = -1;

    public static int BaseCapacity => VolumeOf(PocketsRow);

    /// <summary>An unlimited stack is never merged into, split or charged, and weighs nothing.</summary>
    public static bool IsUnlimited(int count) => count < 0;

    /// <summary>The total of two counts of one item.</summary>
    public static int Add(int count, int more) => IsUnlimited(count) || IsUnlimited(more) ? Unlimited : count + more;

    /// <summary>Whether an item can lie in a bag at all.</summary>
    public static bool IsBagItem(int itemId) => Configs.Battle_Bag.ContainsKey(itemId) || Configs.NonCombatBag.ContainsKey(itemId);

    public static int VolumeOf(int itemId) => Configs.Battle_Bag.GetValueOrDefault(itemId)?.Volume ?? 0;

    public static float WeightOf(int itemId, int count) =>
        IsUnlimited(count) || !IsBagItem(itemId) ? 0 : ItemConfigUtils.GetItemWeight(itemId) * count;

    /// <summary>A load in whole units, as the player reads it.</summary>
    public static int WholeUnits(float weight) => (int)MathF.Ceiling(weight - Hair);

    /// <summary>The capacity of somebody who wears these pieces, 0 for none, with a candidate in place of the piece of its kind.</summary>
    public static int Capacity(int extra, int helmetId, int armorId, int bagId, int candidateId = 0)
    {
        var kind = (BattleItemType)(Configs.Battle_Bag.GetValueOrDefault(candidateId)?.Type ?? 0);
        return BaseCapacity + extra
            + VolumeOf(kind == BattleItemType.Helmet ? candidateId : helmetId)
            + VolumeOf(kind == BattleItemType.Armor ? candidateId : armorId)
            + VolumeOf(kind == BattleItemType.Bag ? candidateId : bagId);
    }

    /// <summary>Whether so many of an item go into the room that is left. What weighs nothing always does.</summary>
    public static bool Fits(int itemId, int count, float room)
    {
        var weight = WeightOf(itemId, count);
        return IsBagItem(itemId) && (weight == 0 || room + Hair >= weight);
    }

    /// <summary>How many of a stack go into the room that is left, which is negative for an overloaded player.</summary>
    public static int CountThatFits(int itemId, int stack, float room)
    {
        if (stack <= 0 || !IsBagItem(itemId)) return 0;
        var unit = WeightOf(itemId, 1);
        return unit == 0 ? stack : (int)Math.Clamp(MathF.Floor(room / unit + Hair), 0, stack);
    }

    /// <summary>The rounds that a reload moves: what is wanted, as far as the bag has them.</summary>
    public static int RoundsToLoad(int wanted, int inBag) => Math.Max(0, IsUnlimited(inBag) ? wanted : Math.Min(wanted, inBag));

    /// <summary>The ammunition of a gun or of its skin; 0 for a weapon that takes none.</summary>
    public static int AmmoIdOf(int weaponId) => Configs.Weapon_Slot.GetValueOrDefault(BattleHelper.GetOriginWeapon(weaponId))?.AmmoID ?? 0;
}
