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
    /// <summary>The rounds in the bag for a weapon, also for a spectator; <see cref="BagRules.Unlimited"/> if they never run out.</summary>
    public int GetAmmo(int configId)
    {
        var ammoId = BagRules.AmmoIdOf(configId);
        var rounds = 0;
        foreach (var entry in OwnerData.KnownBag)
            if (entry.ItemID == ammoId) rounds = BagRules.Add(rounds, entry.Count);
        return rounds;
    }

    /// <summary>Takes rounds out of the bag, the smallest stacks first. Bots spend nothing.</summary>
    void CostAmmo(int weaponId, int count)
    {
        if (!Data.IsRealPlayer || GetAmmo(weaponId) <= 0) return;
        var ammoId = BagRules.AmmoIdOf(weaponId);
        var stacks = Bag.Where(entry => entry.ItemID == ammoId).ToList();
        stacks.Sort(BagItemSort);
        foreach (var stack in stacks)
        {
            if (count <= 0) return;
            var taken = Math.Min(count, stack.Count);
            UseUp(stack.NetID, taken);
            count -= taken;
        }
    }

    static int BagItemSort(CharItemBase a, CharItemBase b) => a.Count.CompareTo(b.Count);

    /// <summary>Takes what he has used from a bag entry, and counts it for his tasks.</summary>
    public void UseUp(uint itemNetID, int amount)
    {
        if (OwnerData.GetBagData(itemNetID) is { } entry && !BagRules.IsUnlimited(entry.Count)) RequestDataManager.ReqReportUseItem(NetId, entry.ItemID);
        ChangeItemAmount(itemNetID, -amount);
    }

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
        if (entry.Count + amount < 1)
        {
            RemoveItemFromBag(itemNetID);
            BattleHelper.DestoryNetworkIdentity(itemNetID);
            return;
        }
        entry.Count += amount;
        OwnerData.SyncBagData(entry);
    }

    /// <summary>The rounds that a reload of the gun in hand would add.</summary>
    public int ReloadCount() =>
        GetActiveWeapon() is { } weapon && RecordOf(weapon) is { } record
            ? BagRules.RoundsToLoad(FittedParts.MagazineSize(Core, weapon) - record.Bullet, GetAmmo(weapon.ConfigId))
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
        if (GetCapacity() - BagRules.WholeUnits(GetWeight()) < 1) Core.SyncNetComp.AbandonItemPart(ammoId, data.Bullet);
        else Server_AutoUnEquipAmmo(ammoId, data);
    }

    /// <summary>Empties a gun into the bag, whatever that weighs then.</summary>
    void Server_AutoUnEquipAmmo(int ammoId, CharEqpItemGun data)
    {
        StoreRounds(ammoId, data.Bullet);
        data.Bullet = 0;
    }

    /// <summary>Shots are told to spectators alone. One who has seen the guns before knows an older count.</summary>
    public override void onServerWatchSelfPlayerAdd(uint soulNetId)
    {
        foreach (var record in Data.eqpItemData.Values.OfType<CharEqpItemGun>())
            if (BattleHelper.IsGunWeapon(record.EqpType)) Rpc_ShowRounds(record.EqpType, record.Bullet);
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
        if (record.Bullet == 0) Data.SyncEqpData(record.EqpType);
        else if (Data.IsBeWatch) Rpc_ShowRounds(record.EqpType, record.Bullet);
    }

    /// <summary>For spectators. The shooter counts for himself, and is further on than the server.</summary>
    [ClientCall]
    void OnRpc_ShowRounds(CharEqpItemType gun, int rounds)
    {
        if (HasAuthority) return;
        if (Data.GetEqpData<CharEqpItemGun>(gun) is { } record) record.Bullet = rounds;
        (GetEqpNode(gun) as CharEqpNodeGun)?.ShowRounds(rounds);
    }

    [Command]
    void OnCmd_MagazineOff(uint weaponNetId)
    {
        if (GetWeapon(weaponNetId) is not { } weapon || RecordOf(weapon) is not { } record) return;
        var excess = record.Bullet - FittedParts.MagazineSize(Core, weapon);
        if (excess <= 0) return;
        record.Bullet -= excess;
        Data.SyncEqpData(record.EqpType);
        if (!BagRules.IsUnlimited(GetAmmo(weapon.ConfigId))) StoreRounds(BagRules.AmmoIdOf(weapon.ConfigId), excess);
    }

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
