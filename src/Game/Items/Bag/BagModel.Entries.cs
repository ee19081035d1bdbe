using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Items;

// The entries of the bag. The screens rely on the order of the events.
public sealed partial class BagModel
{
    /// <summary>Every entry, in the order of arrival.</summary>
    readonly List<BagInfo> _BagInfoList = [];
    public readonly List<BagInfo> _BagConsumeList = [];
    readonly List<BagInfo> _BagGrenadeList = [];
    /// <summary>The scopes in the bag, by their network ids.</summary>
    readonly Dictionary<uint, BagInfo> _BagMirrorDic = [];
    /// <summary>How many of each item are carried, for the limits of the automatic pick-up.</summary>
    readonly Dictionary<int, int> m_BagItemCountDic = [];

    readonly List<BagInfo> _ShowBagInfoList = [];
    readonly List<BagInfo> _BagGrendeAndNearweaponList = [];
    readonly Queue<BagInfo> _BagInfoPool = [];

    /// <summary>The entries that the bag's list shows. The list is used again by the next call.</summary>
    public List<BagInfo> GetBagInfoList()
    {
        _ShowBagInfoList.Clear();
        foreach (var entry in _BagInfoList)
            if (entry.itemNum != BagRules.Unlimited) _ShowBagInfoList.Add(entry);
        return _ShowBagInfoList;
    }

    public List<BagInfo> GetBagConsumeInfoList() => _BagConsumeList;

    /// <summary>The grenades, then the melee weapon. The list is used again by the next call.</summary>
    public List<BagInfo> GetBagGrenadeInfoList()
    {
        _BagGrendeAndNearweaponList.Clear();
        _BagGrendeAndNearweaponList.AddRange(_BagGrenadeList);
        if (_NearWeaponInfo.weaponNetID != 0) _BagGrendeAndNearweaponList.Add(GetNearWeaponBagInfo());
        return _BagGrendeAndNearweaponList;
    }

    public BagInfo? GetBagInfoByNetId(uint netId)
    {
        foreach (var entry in _BagInfoList)
            if (entry.netID == netId) return entry;
        return null;
    }

    /// <summary>True for what is not in the bag.</summary>
    public bool IsEquipSlot(uint netId) => GetBagInfoByNetId(netId) == null;

    /// <summary>A record came into the bag. One that is listed already stays as it is.</summary>
    public void AddBagInfoByNetID(uint netId)
    {
        if (Player?.CharDataOwner.GetBagData(netId) is not { } record || GetBagInfoByNetId(netId) != null) return;
        var entry = _GetBagInfoByPool();
        Fill(entry, record);
        if (Configs.Battle_Bag.TryGetValue(record.ItemID, out var row)) entry.priority = row.BagPriority;
        if (Configs.NonCombatBag.TryGetValue(record.ItemID, out var keepsake)) entry.nonCombanPriority = keepsake.BagPriority;
        AddBagInfo(entry);
        if (record.IType == ItemType.Charger) AnnounceAmmo(record, hasGrown: true);
        PlayPickItemSound(record.ItemID);
    }

    /// <summary>A record of the bag was changed.</summary>
    void ChangeBagInfoByNetID(uint netId)
    {
        if (Player is not { } player || player.CharDataOwner.GetBagData(netId) is not { } record || GetBagInfoByNetId(netId) is not { } entry) return;
        var gain = record.Count - entry.itemNum;
        Fill(entry, record);
        var originId = player.CharDataOwner.GetOriginItemId(record.ItemID);
        if (m_BagItemCountDic.ContainsKey(originId))
        {
            ChangeCarriedCount(originId, gain);
            if (gain > 0) PlayPickItemSound(record.ItemID);
        }
        switch (record.IType)
        {
            case ItemType.Grenade: EventCenter.fire(Events.BAG_GRENADE_LIST_UPDATE); break;
            case ItemType.Drug: EventCenter.fire(Events.BAG_CONSUME_LIST_UPDATE); break;
            case ItemType.Charger: AnnounceAmmo(record, hasGrown: gain > 0); break;
        }
        EventCenter.fire(Events.BAG_LIST_UPDATE);
        _UpdateBagBear();
    }

    /// <summary>A record left the bag.</summary>
    void RemoveBagInfoByNetID(CharItemBase old)
    {
        RemoveBagInfo(old.NetID, recycle: true);
        if (Player is not { } player) return;
        var originId = player.CharDataOwner.GetOriginItemId(old.ItemID);
        if (m_BagItemCountDic.ContainsKey(originId) && !BagRules.IsUnlimited(old.Count)) ChangeCarriedCount(originId, -old.Count);
        if (old.IType == ItemType.Charger) AnnounceAmmo(old, hasGrown: false);
    }

    /// <summary>Does what was done to the synchronised bag of the local or the watched player.</summary>
    public void Follow(EListChange change, CharItemBase? old, CharItemBase? now)
    {
        switch (change)
        {
            case EListChange.Add: AddBagInfoByNetID(now!.NetID); break;
            case EListChange.Clear: ClearAllBagInfo(); break;
            case EListChange.RemoveAt: RemoveBagInfoByNetID(old!); break;
            case EListChange.Set: ChangeBagInfoByNetID(old!.NetID); break;
        }
    }

    /// <summary>The bag was emptied.</summary>
    void ClearAllBagInfo()
    {
        ForgetEntries();
        EventCenter.fire(Events.BAG_LIST_UPDATE);
        EventCenter.fire(Events.BAG_CONSUME_LIST_UPDATE);
        EventCenter.fire(Events.BAG_GRENADE_LIST_UPDATE);
        EventCenter.fire(Events.BAG_MIRROR_LIST_UPDATE);
        EventCenter.fire(Events.BAG_BEAR_INFO_UPDATE);
    }

    public void AddBagInfo(BagInfo entry)
    {
        PickupItem(entry.itemID, entry.itemNum);
        if (entry.itemNum == 0)
        {
            EngineLog.Error($"添加了一个数量为0的物品，neiID = {entry.netID}");
        }
        else
        {
            Enlist(entry);
            if (_BagMirrorDic.ContainsKey(entry.netID)) EventCenter.fire(Events.BAG_MIRROR_LIST_UPDATE);
        }
        AnnounceNewEntries();
    }

    /// <summary>Lists entries without counting them as picked up.</summary>
    public void AddBagInfoList(List<BagInfo> entries)
    {
        foreach (var entry in entries) Enlist(entry);
        EventCenter.fire(Events.BAG_MIRROR_LIST_UPDATE);
        AnnounceNewEntries();
    }

    void RemoveBagInfo(BagInfo entry)
    {
        if (!_BagInfoList.Remove(entry)) return;
        RemoveFromItsList(entry);
        EventCenter.fire(Events.BAG_LIST_UPDATE);
        _UpdateBagBear();
    }

    void RemoveBagInfo(uint netId, bool recycle)
    {
        if (GetBagInfoByNetId(netId) is not { } entry) return;
        _BagInfoList.Remove(entry);
        EventCenter.fire(Events.BAG_LIST_UPDATE);
        RemoveFromItsList(entry);
        _UpdateBagBear();
        if (recycle) _RecycleBagInfo(entry);
    }

    /// <summary>Counts so many more of an item as carried, or fewer. Fitted scopes count too.</summary>
    public void PickupItem(int itemId, int number)
    {
        if (ItemConfigUtils.GetItemType(itemId) == ItemType.UnCombat) return;
        ChangeCarriedCount(Player?.CharDataOwner.GetOriginItemId(itemId) ?? itemId, number);
    }

    BagInfo _GetBagInfoByPool() => _BagInfoPool.TryDequeue(out var entry) ? entry : new BagInfo();

    void _RecycleBagInfo(BagInfo entry)
    {
        entry.Reset();
        _BagInfoPool.Enqueue(entry);
    }

    static void Fill(BagInfo entry, CharItemBase record)
    {
        entry.netID = record.NetID;
        entry.itemID = record.ItemID;
        entry.itemNum = record.Count;
        entry.itemType = record.IType;
    }

    static void AnnounceAmmo(CharItemBase record, bool hasGrown)
    {
        if (Player is { } player) EventCenter.targetFire(player.SceneObject, Events.ON_AMMO_CHANGED);
        EventCenter.fire(Events.REFRESH_AMMO);
        if (hasGrown) EventCenter.fire(Events.PICKUP_AMMO, record.ItemID);
    }

    /// <summary>Never below 0: the scopes on the guns are taken off after a cleared bag has forgotten them.</summary>
    void ChangeCarriedCount(int itemId, int change) => m_BagItemCountDic[itemId] = Math.Max(0, m_BagItemCountDic.GetValueOrDefault(itemId) + change);

    void Enlist(BagInfo entry)
    {
        _BagInfoList.Add(entry);
        if (GetItemTypeByID(entry.itemID) is not (BagItemType.Grenade or BagItemType.Slot_Properties or BagItemType.Battle_Bag)) return;
        if (!Configs.Battle_Bag.TryGetValue(entry.itemID, out var row)) return;
        var type = (BattleItemType)row.Type;
        if (type is BattleItemType.Power or BattleItemType.Drug or BattleItemType.Egg or BattleItemType.Food or BattleItemType.EnergyFood) _BagConsumeList.Add(entry);
        else if (type == BattleItemType.Grenade) _BagGrenadeList.Add(entry);
        else if (ItemConfigUtils.GetScopeTypeByBag(row.Type) != ScopeType.None) _BagMirrorDic[entry.netID] = entry;
    }

    void RemoveFromItsList(BagInfo entry)
    {
        if (_BagConsumeList.Remove(entry)) EventCenter.fire(Events.BAG_CONSUME_LIST_UPDATE);
        else if (_BagGrenadeList.Remove(entry)) EventCenter.fire(Events.BAG_GRENADE_LIST_UPDATE);
        else if (_BagMirrorDic.Remove(entry.netID)) EventCenter.fire(Events.BAG_MIRROR_LIST_UPDATE);
    }

    void AnnounceNewEntries()
    {
        EventCenter.fire(Events.BAG_CONSUME_LIST_UPDATE);
        EventCenter.fire(Events.BAG_GRENADE_LIST_UPDATE);
        EventCenter.fire(Events.BAG_LIST_UPDATE);
        _UpdateBagBear();
    }

    void ForgetEntries()
    {
        _BagInfoList.Clear();
        _BagConsumeList.Clear();
        _BagGrenadeList.Clear();
        _BagMirrorDic.Clear();
        m_BagItemCountDic.Clear();
        _BagTotalWeight = BagRules.BaseCapacity;
        _BagBeBearWeight = 0;
    }
}
