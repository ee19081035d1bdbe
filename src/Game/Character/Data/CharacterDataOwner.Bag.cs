using Tavrin.App;
using Tavrin.Config;
using Tavrin.Items;

namespace Tavrin.Character;

public sealed partial class CharacterDataOwner
{
    /// <summary>What <see cref="GetWeaponSkin"/> answers for a weapon without a skin.</summary>
    const int NoSkin = int.MinValue;

    /// <summary>The id of the skin that he owns for a weapon, or <see cref="NoSkin"/>.</summary>
    public int GetWeaponSkin(int weaponId)
    {
        var isMelee = ItemConfigUtils.GetWeaponType(weaponId) == WeaponType.Melee;
        if (LinkOf(weaponId) == null) return NoSkin;
        foreach (var skin in WeaponSkinList)
        {
            if (LinkOf(skin) == weaponId) return skin;
        }
        return NoSkin;

        int? LinkOf(int id) => isMelee ? Configs.MeleeWeapon.GetValueOrDefault(id)?.WeaponLink : Configs.Weapon.GetValueOrDefault(id)?.WeaponLink;
    }

    /// <summary>The item that a substitute stands for; any other item stands for itself.</summary>
    public int GetOriginItemId(int itemId) => BufferPickupDic.TryGetValue(itemId, out var origin) ? origin : itemId;

    /// <summary>The bag holds the item, or a substitute for it.</summary>
    public bool BagContains(int itemId)
    {
        foreach (var entry in bagItemData)
        {
            if (CountsAs(entry, itemId)) return true;
        }
        return false;
    }

    /// <summary>How many of an item and its substitutes the bag holds.</summary>
    public int BagCount(int itemId)
    {
        var count = 0;
        foreach (var entry in bagItemData)
        {
            if (CountsAs(entry, itemId)) count += entry.Count;
        }
        return count;
    }

    /// <summary>The bag as far as this side knows it. A client that is not the owner's has a copy of a watched player's on its soul.</summary>
    public SyncListBagItem KnownBag => !IsServer && !IsLocalPlayer && CharacterManager.GetLocalCharacterSoul() is { } soul ? soul.bagItemData : bagItemData;

    /// <summary>An entry of the bag.</summary>
    public CharItemBase? GetBagData(uint netId) => IndexIn(KnownBag, netId) is >= 0 and var index ? KnownBag[index] : null;

    public void AddItemToBag(CharItemBase itemData)
    {
        if (ServerOff()) return;
        OnGetItem(itemData.ItemID);
        if (IndexIn(bagItemData, itemData.NetID) >= 0)
        {
            Log.logError("物品重复添加");
            return;
        }
        bagItemData.Add(itemData);
        if (SpectatorsSee(itemData)) ForeachAllWatchSelfPlayer(itemData, static (soul, entry) => soul.bagItemData.Add(entry));
    }

    /// <summary>Sends an entry again, after it was changed in place.</summary>
    public void SyncBagData(CharItemBase itemData)
    {
        if (ServerOff() || IndexIn(bagItemData, itemData.NetID) is not (>= 0 and var index)) return;
        var changed = bagItemData[index];
        bagItemData.Resend(index);
        if (SpectatorsSee(changed)) ForeachAllWatchSelfPlayer(changed, static (soul, entry) => soul.SyncBagItemData(entry));
    }

    public void RemoveItemFromBag(uint netId)
    {
        if (ServerOff() || IndexIn(bagItemData, netId) is not (>= 0 and var index)) return;
        var removed = bagItemData[index];
        bagItemData.RemoveAt(index);
        if (SpectatorsSee(removed)) ForeachAllWatchSelfPlayer(removed, static (soul, entry) => soul.bagItemData.Remove(entry));
    }

    public void RemoveAllBagData()
    {
        if (!ServerOff()) bagItemData.Clear();
    }

    static bool SpectatorsSee(CharItemBase entry) => entry.IType is ItemType.Weapon or ItemType.Charger or ItemType.Equipment;

    static int IndexIn(SyncListBagItem bag, uint netId)
    {
        for (var i = 0; i < bag.Count; i++)
        {
            if (bag[i].NetID == netId) return i;
        }
        return -1;
    }

    bool CountsAs(CharItemBase entry, int itemId) => entry.ItemID == itemId || GetOriginItemId(entry.ItemID) == itemId;
}
