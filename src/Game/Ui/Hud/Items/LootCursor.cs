using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>
/// The row of a loot list that the pick-up key takes. It starts on the first useful item; once moved, it stays with its
/// item. What he has enough of, a weapon of a make that he carries, and what he has just laid down himself, is only for
/// who moves there.
/// </summary>
/// <param name="keepsGuns">It starts on no gun that would cost him one: the key also opens the list, and is soon pressed once too often.</param>
public sealed class LootCursor(bool keepsGuns = false)
{
    /// <summary>Who presses the key as a row goes has still seen that row, and who presses it again and again looks at none.</summary>
    public const double SlipSeconds = 0.5;

    const int NoGunForItText = 6220;

    IReadOnlyList<BagInfo> entries = [];
    uint? chosen;
    /// <summary>When the key last went to another row by itself, or was pressed.</summary>
    double slippedAt = double.NegativeInfinity;

    /// <summary>−1 while it is on no row.</summary>
    public int Index { get; private set; } = -1;
    public int Count => entries.Count;
    public BagInfo? Entry => entries.ElementAtOrDefault(Index);

    /// <summary>The text that says why it passes over the first row and is on no other, or 0. What he has just laid down himself needs no word.</summary>
    public int RefusalText =>
        Index >= 0 || entries is not [var first, ..] || IsLaidDown(first) ? 0
        : IsForOtherGuns(first) ? NoGunForItText
        : BagModel.IsCarried(first.itemID) || first.itemType == ItemType.Equipment || IsSecondPart(first) || Bag.HasEnough(first.itemID) ? AgentProxy.EnoughText
        : 0;

    /// <summary>There is another row to move to.</summary>
    public bool HasChoice => Count > 1 || (Count == 1 && Index < 0);

    static BagModel Bag => BagModel.Instance;

    /// <summary>Call it whenever the list has changed.</summary>
    public void Follow(List<BagInfo> list)
    {
        var before = Entry?.netID;
        FindRow(list);
        if (before != null && Entry?.netID != before) NoteSlip();
    }

    /// <summary>The key was for another row or another thing until now.</summary>
    public void NoteSlip() => slippedAt = Time.Now;

    void FindRow(List<BagInfo> list)
    {
        entries = list;
        Index = list.FindIndex(entry => entry.netID == chosen);
        if (Index >= 0) return;
        chosen = null;
        var offered = list.FindAll(static entry => !BagModel.IsCarried(entry.itemID) && !IsLaidDown(entry));
        var first = offered.Find(Bag.CheckBagInfoCouldUse)
            ?? offered.Find(static entry => IsFittingAmmo(entry) && !Bag.HasEnough(entry.itemID))
            ?? offered.Find(Bag.HasFreePlaceFor)
            ?? offered.Find(entry => !IsExchange(entry) && !IsForOtherGuns(entry) && !IsSecondPart(entry) && !Bag.HasEnough(entry.itemID));
        Index = first == null ? -1 : list.IndexOf(first);
    }

    /// <summary>What the key takes now: the entry, but no gun in exchange for one of his that has only just slipped under the key.</summary>
    public BagInfo? Take()
    {
        var isHasty = Time.Now < slippedAt + SlipSeconds;
        NoteSlip();
        return isHasty && Entry is { itemType: ItemType.Weapon } gun && !Bag.CheckBagInfoCouldUse(gun) ? null : Entry;
    }

    /// <summary>Down for a positive step, as far as the ends.</summary>
    public void Move(int step)
    {
        Index = Math.Clamp(Index + step, 0, Math.Max(0, Count - 1));
        chosen = Entry?.netID;
        // This row he has chosen himself.
        slippedAt = double.NegativeInfinity;
    }

    static bool IsLaidDown(BagInfo entry) => Item.Find<Item>(entry.netID) is { IsJustLaidDownByLocalPlayer: true };

    /// <summary>What is better or has a free place is useful, so this would cost him the like of it.</summary>
    bool IsExchange(BagInfo entry) => entry.itemType == ItemType.Equipment || (keepsGuns && entry.itemType == ItemType.Weapon);

    /// <summary>Ammunition or a part. Whoever has no gun yet may find the one for it.</summary>
    static bool IsForOtherGuns(BagInfo entry) =>
        entry.itemType is ItemType.Charger or ItemType.WeaponSlot && !Bag.CheckBagSlotInfoUseBoo(entry)
        && CharacterManager.GetLocalCharacter() is { CharData.HasGun: true };

    /// <summary>A bench fills up again, so the key would take one after another.</summary>
    static bool IsSecondPart(BagInfo entry) => entry.itemType == ItemType.WeaponSlot && Bag.HasPart(entry.itemID);

    static bool IsFittingAmmo(BagInfo entry) => entry.itemType == ItemType.Charger && Bag.CheckBagSlotInfoUseBoo(entry);
}
