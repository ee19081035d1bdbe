using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Items;

// What lies within the player's reach: on the ground, in airdrops and in death boxes.
public sealed partial class BagModel
{
    public readonly List<BagInfo> _NearInfoList = [];
    /// <summary>The goods that the automatic pick-up is about to take. They are listed first.</summary>
    readonly List<uint> _NearHightList = [];
    public readonly List<BagInfo> _AirBagInfoList = [];
    /// <summary>By the player who left the box.</summary>
    public readonly Dictionary<int, List<BagInfo>> _PlayerBoxBagDic = [];
    /// <inheritdoc cref="_PlayerBoxBagDic"/>
    public readonly Dictionary<int, string> _PlayerBoxNameDic = [];
    public readonly List<uint> _PlayerBoxUintList = [];
    /// <summary>The landed airdrops within reach.</summary>
    int _AirCount;

    public List<BagInfo> GetNearInfoList() => _NearInfoList;

    public List<BagInfo> GetAirBagInfoList() => _AirBagInfoList;

    public Dictionary<int, List<BagInfo>> GetPlayerBoxDic() => _PlayerBoxBagDic;

    public Dictionary<int, string> GetPlayerBoxNameDic() => _PlayerBoxNameDic;

    public List<uint> GetPlayerBoxUintList() => _PlayerBoxUintList;

    public bool CheckNearShow() => _NearInfoList.Count > 0;

    public bool CheckBoxShow() => CheckPlayerBoxShow() || CheckAirBoxShow();

    /// <summary>An airdrop that has been emptied is only scenery.</summary>
    public bool CheckAirBoxShow() => _AirCount > 0 && _AirBagInfoList.Count > 0;

    bool CheckPlayerBoxShow() => _PlayerBoxNameDic.Count > 0;

    /// <summary>Whether a row is worth taking now: a gun for an empty slot, something better to wear, or what the automatic pick-up wants.</summary>
    public bool CheckBagInfoCouldUse(BagInfo info)
    {
        if (_NearHightList.Contains(info.netID)) return true;
        // The automatic pick-up may be off, or wait until his hands are free.
        if (info.itemType == ItemType.Equipment) return Item.Find<Item>(info.netID) is { } piece && Player?.Actor.playerController?.AgentProxy?.AutoPickup(piece) == true;
        if (!Configs.Weapon.TryGetValue(info.itemID, out var gun) || IsCarried(info.itemID)) return false;
        return ItemConfigUtils.GetWeaponTypeByEnumVal(gun.WeaponType) == WeaponType.Pistol
            ? _AssistantWeaponInfo.weaponID == 0
            : _MainWeaponInfo.weaponID == 0 || _ReserveWeaponInfo.weaponID == 0;
    }

    /// <summary>Whether he carries a weapon of this make already.</summary>
    public static bool IsCarried(int itemId) => Player?.Actor.m_WeaponsManger?.HasTwinOf(itemId) == true;

    public void AddNearInfo(BagInfo info) => AddNearInfoList([info]);

    void AddNearInfoList(List<BagInfo> rows)
    {
        _NearInfoList.AddRange(rows);
        EventCenter.fire(Events.NEAR_LIST_UPDATE);
    }

    public void RemoveNearInfo(BagInfo info)
    {
        if (_NearInfoList.Remove(info)) EventCenter.fire(Events.NEAR_LIST_UPDATE);
    }

    /// <summary>Makes all lists anew from the objects within reach.</summary>
    public void _ChangeNearItemList(HashSet<NetworkIdentity> near)
    {
        ForgetNearGoods();
        foreach (var each in near)
            if (each.IsAlive() && each.Get<ICanCheck>() is { } goods) ListNear(each, goods);
        ShowSorted();
    }

    void ShowSorted()
    {
        BubbleSort(_NearInfoList);
        _SortList(_AirBagInfoList);
        foreach (var box in _PlayerBoxBagDic.Values) _SortList(box);
        EventCenter.fire(Events.AIR_LIST_PLAYER_DIC_UPDATE);
        EventCenter.fire(Events.NEAR_LIST_UPDATE);
    }

    /// <summary>It comes after the lists, which would else change their order only at his next step, under his hand.</summary>
    public void _UpdateNearHightList(List<Item> items)
    {
        if (_NearHightList.SequenceEqual(items.Select(static item => item.NetId))) return;
        _NearHightList.Clear();
        foreach (var item in items) _NearHightList.Add(item.NetId);
        ShowSorted();
    }

    /// <summary>The highlighted first, then by priority, goods without a row last. Equal ones keep their order.</summary>
    void BubbleSort(List<BagInfo> rows)
    {
        for (var i = 1; i < rows.Count; i++)
            for (var j = i; j > 0 && RankOf(rows[j]).CompareTo(RankOf(rows[j - 1])) > 0; j--)
                (rows[j], rows[j - 1]) = (rows[j - 1], rows[j]);
    }

    /// <inheritdoc cref="BubbleSort"/>
    void _SortList(List<BagInfo> rows) => BubbleSort(rows);

    static BagInfo RowOf(Item item) => new()
    {
        itemType = item.mType,
        itemID = item.ItemId,
        netID = item.NetId,
        itemName = item.SceneObject.Name,
        itemNum = item.Count,
    };

    /// <summary>Whoever stands does not see a peel; he steps on it.</summary>
    static bool IsHiddenPeel(Item item) => item.Grenade?.GrenadeType == GrenadeType.BananaPeel && Player?.Actor.PoseState != eActorState.Prone;

    (bool HasRow, bool IsHighlighted, int Priority) RankOf(BagInfo info) =>
        Configs.BattleItemRefresh.TryGetValue(info.itemID, out var row) ? (true, _NearHightList.Contains(info.netID), row.PickupPriority) : default;

    void ListNear(NetworkIdentity identity, ICanCheck goods)
    {
        var shownAs = goods.ClientBehaviourType;
        if (goods is Item item)
        {
            if (ListFor(item, shownAs) is { } list) list.Add(RowOf(item));
        }
        else if (shownAs == typeof(ExpressBox))
        {
            _PlayerBoxNameDic[goods.ThrowId] = goods.Name;
            _PlayerBoxUintList.Add(identity.NetId);
            EventCenter.fire(Events.MSG_GUIDE_KILLEDBOXBTN_SHOW, identity.NetId);
        }
        else if (shownAs == typeof(DecorateAirdrop))
        {
            _AirCount++;
        }
    }

    List<BagInfo>? ListFor(Item item, Type? shownAs)
    {
        if (shownAs == typeof(AirdropGoodsBehaviour)) return _AirBagInfoList;
        if (shownAs == typeof(ExpressBoxGoodsBehaviour))
            return _PlayerBoxBagDic.TryGetValue(item.throwId, out var box) ? box : _PlayerBoxBagDic[item.throwId] = [];
        var liesOpen = shownAs == typeof(OnPlayerGoodsBehaviour) || typeof(OnGroundGoodsBehaviour).IsAssignableFrom(shownAs);
        return liesOpen && !IsHiddenPeel(item) && !(item.IsOnStall && IsCarried(item.ItemId)) ? _NearInfoList : null;
    }

    void ForgetNearGoods()
    {
        _NearInfoList.Clear();
        _AirBagInfoList.Clear();
        _PlayerBoxBagDic.Clear();
        _PlayerBoxNameDic.Clear();
        _PlayerBoxUintList.Clear();
        _AirCount = 0;
    }
}
