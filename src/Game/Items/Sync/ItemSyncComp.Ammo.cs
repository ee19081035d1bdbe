using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Items;

// The account of ammunition: rounds are in the bag's stacks, or in the record of a gun.
public sealed partial class ItemSyncComp
{
    /// <summary>A gun's table has a magazine size for each quality of magazine.</summary>
    const int MagazineQualities = 4;

    /// <summary>The rounds in the bag for a weapon; <see cref="BagRules.Unlimited"/> if they never run out.</summary>
    public int GetAmmo(int configId)
    {
        var ammoId = BagRules.AmmoIdOf(configId);
        var rounds = 0;
        foreach (var entry in Bag)
            if (entry.ItemID == ammoId) rounds = BagRules.Add(rounds, entry.Count);
        return rounds;
    }

    /// <summary>Takes rounds out of the bag, the smallest stacks first. Bots spend nothing.</summary>
    public void CostAmmo(int weaponId, int count)
    {
        if (!Data.IsRealPlayer || GetAmmo(weaponId) <= 0) return;
        var ammoId = BagRules.AmmoIdOf(weaponId);
        var stacks = Bag.Where(entry => entry.ItemID == ammoId).ToList();
        stacks.Sort(BagItemSort);
        foreach (var stack in stacks)
        {
            if (count <= 0) return;
            var taken = Math.Min(count, stack.Count);
            ChangeItemAmount(stack.NetID, -taken);
            count -= taken;
        }
    }

    public static int BagItemSort(CharItemBase a, CharItemBase b) => a.Count.CompareTo(b.Count);

    /// <summary>Changes the count of a bag entry. One that is used up goes, with its object.</summary>
    public void ChangeItemAmount(uint itemNetID, int amount)
    {
        if (ServerOff()) return;
        if (OwnerData.GetBagData(itemNetID) is not { } entry)
        {
            Log.logError("要修改的物品数据不存在");
            return;
        }
        if (BagRules.IsUnlimited(entry.Count)) return;
        RequestDataManager.ReqReportUseItem(NetId, entry.ItemID);
        if (entry.Count + amount < 1)
        {
            RemoveItemFromBag(itemNetID);
            BattleHelper.DestoryNetworkIdentity(itemNetID);
            return;
        }
        entry.Count += amount;
        OwnerData.SyncBagData(entry);
    }

    /// <summary>How many rounds more than its plain magazine a gun of this player holds.</summary>
    public int GetAdditiveMagazine(WeaponController weapon)
    {
        var extra = OwnerData.GetWeaponExtraClip(weapon.weaponType);
        if (weapon.DefaultParts is { } builtIn && builtIn.GetDefaultSlot(WeaponPartType.Magazine) != 0) return builtIn.GetAdditiveMagazine(weapon) + extra;
        if (PartOn(weapon, WeaponPartType.Magazine) is not { } magazine || weapon.MagazineChange is not { Length: MagazineQualities } sizes) return extra;
        var quality = Math.Clamp(Configs.Battle_Bag[magazine.ItemID].Quality, 1, MagazineQualities);
        return sizes[quality - 1] + extra - weapon.Magazine;
    }

    /// <summary>The rounds that a reload of the gun in hand would add.</summary>
    public int ReloadCount() =>
        GetActiveWeapon() is { } weapon && RecordOf(weapon) is { } record
            ? BagRules.RoundsToLoad(MagazineSize(weapon) - record.Bullet, GetAmmo(weapon.ConfigId))
            : 0;

    /// <summary>Fills the gun in hand from the bag.</summary>
    public void OnReloaded()
    {
        if (!ServerOff()) ReloadAmmo(int.MaxValue);
    }

    /// <summary>Loads up to so many rounds into the gun in hand. Gives how many it were: at 0 a reload is over.</summary>
    public int ReloadAmmo(int number)
    {
        var rounds = Math.Min(number, ReloadCount());
        if (rounds <= 0) return 0;
        var weapon = GetActiveWeapon()!;
        var record = RecordOf(weapon)!;
        record.Bullet += rounds;
        CostAmmo(weapon.ConfigId, rounds);
        Data.SyncEqpData(record.EqpType);
        return rounds;
    }

    /// <summary>Survival: the rounds of a dropped gun go into the bag, or onto the ground if that is full.</summary>
    public void AddRemainAmmoToBag(Item item, CharEqpItemGun data)
    {
        var ammoId = BagRules.AmmoIdOf(item.ItemId);
        if (data.Bullet <= 0 || !Configs.Battle_Bag.ContainsKey(ammoId)) return;
        if (GetCapacity() - MathF.Ceiling(GetWeight()) < 1) Core.SyncNetComp.AbandonItemPart(ammoId, data.Bullet);
        else Server_AutoUnEquipAmmo(ammoId, data);
    }

    /// <summary>Empties a gun into the bag, whatever that weighs then.</summary>
    public void Server_AutoUnEquipAmmo(int ammoId, CharEqpItemGun data)
    {
        StoreRounds(ammoId, data.Bullet);
        data.Bullet = 0;
    }

    /// <summary>The local player has fired a shot.</summary>
    public void CallUseAmmo(uint weaponNetId)
    {
        if (NetworkClient.IsActive && HasAuthority) Cmd_UseAmmo(weaponNetId);
    }

    [Command]
    void OnCmd_UseAmmo(uint weaponNetId)
    {
        if (RecordOf(GetWeapon(weaponNetId)) is not { Bullet: > 0 } record) return;
        record.Bullet--;
        // The shooter counts for himself; only a spectator needs every shot.
        if (record.Bullet == 0 || Data.IsBeWatch) Data.SyncEqpData(record.EqpType);
    }

    [Command]
    void OnCmd_MagazineOff(uint weaponNetId)
    {
        if (GetWeapon(weaponNetId) is not { } weapon || RecordOf(weapon) is not { } record) return;
        var excess = record.Bullet - MagazineSize(weapon);
        if (excess <= 0) return;
        record.Bullet -= excess;
        Data.SyncEqpData(record.EqpType);
        if (!BagRules.IsUnlimited(GetAmmo(weapon.ConfigId))) StoreRounds(BagRules.AmmoIdOf(weapon.ConfigId), excess);
    }

    int MagazineSize(WeaponController weapon) => weapon.Magazine + GetAdditiveMagazine(weapon);

    /// <summary>Fills up the stacks in their order; the rest makes a new one.</summary>
    void StoreRounds(int ammoId, int rounds)
    {
        if (!Configs.Battle_Bag.TryGetValue(ammoId, out var row)) return;
        foreach (var entry in Bag)
            if (rounds > 0 && HasRoom(entry, ammoId, row.Column)) rounds -= TopUp(entry, rounds, row.Column);
        if (rounds <= 0 || ItemPool.Instance.BagGet<Item>(ammoId) is not { } stack) return;
        stack.Count = rounds;
        AddItemDataToBag(Collect<CharItemBase>(stack));
    }
}
