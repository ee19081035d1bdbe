using Tavrin.Config;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>The row of a loot list that the pick-up key takes. It starts on the first useful item; once moved, it stays with its item.</summary>
public sealed class LootCursor
{
    IReadOnlyList<BagInfo> entries = [];
    uint? chosen;

    public int Index { get; private set; }
    public int Count => entries.Count;
    public BagInfo? Entry => entries.ElementAtOrDefault(Index);

    static BagModel Bag => BagModel.Instance;

    /// <summary>Call it whenever the list has changed.</summary>
    public void Follow(List<BagInfo> list)
    {
        entries = list;
        Index = list.FindIndex(entry => entry.netID == chosen);
        if (Index >= 0) return;
        chosen = null;
        Index = list.FindIndex(IsUseful);
        if (Index < 0) Index = Math.Max(0, list.FindIndex(IsFittingAmmo));
    }

    /// <summary>Down for a positive step, as far as the ends.</summary>
    public void Move(int step)
    {
        Index = Math.Clamp(Index + step, 0, Math.Max(0, Count - 1));
        chosen = Entry?.netID;
    }

    /// <summary>Whoever has just taken a gun wants its ammunition next, not the same gun again.</summary>
    static bool IsUseful(BagInfo entry) =>
        Bag.CheckBagInfoCouldUse(entry) && entry.itemID != Bag._MainWeaponInfo.weaponID && entry.itemID != Bag._ReserveWeaponInfo.weaponID;

    static bool IsFittingAmmo(BagInfo entry) => entry.itemType == ItemType.Charger && Bag.CheckBagSlotInfoUseBoo(entry);
}
