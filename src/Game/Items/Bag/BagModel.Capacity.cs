using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Settings;

namespace Tavrin.Items;

// The client's own account of room, and what it tests before it asks the server.
public sealed partial class BagModel
{
    /// <summary>The capacity.</summary>
    public int _BagTotalWeight = BagRules.BaseCapacity;
    /// <summary>The weight in the bag.</summary>
    float _BagBeBearWeight;

    /// <summary>The switch of the near list for the automatic pick-up.</summary>
    public bool isAutoPickBoo { get; set; } = true;

    /// <summary>The switch for the automatic pick-up beside death boxes and airdrops.</summary>
    public bool isAutoPickPlayerBoo { get; set; }

    public void _UpdateBagBear()
    {
        _BagTotalWeight = Capacity();
        _BagBeBearWeight = CarriedWeight();
        EventCenter.fire(Events.BAG_BEAR_INFO_UPDATE);
    }

    public int GetBagTotalBear() => _BagTotalWeight;

    public int GetBagBeBear() => BagRules.WholeUnits(_BagBeBearWeight);

    /// <summary>Whether one unit of an item fits.</summary>
    public bool CheckBagBear(Item item) => BagRules.Fits(item.ItemId, 1, Capacity(item.ItemId) - CarriedWeight());

    /// <summary>Whether a helmet, armour or bag can be put on. Worn it weighs nothing, but a bag must hold the load of the one before.</summary>
    public bool CanWear(Item item) => item.Equip?.PartType != EquipmentType.Knapsack || Capacity(item.ItemId) >= CarriedWeight();

    /// <summary>Whether all that is carried still fits without a worn piece.</summary>
    public bool CheckAbandonArmorTypeBear(int itemId)
    {
        if (!Configs.Battle_Bag.TryGetValue(itemId, out var row) || EquipController.GetEquipPartType(row.Type) == EquipmentType.Count) return true;
        return Capacity() - row.Volume - CarriedWeight() >= 0;
    }

    /// <summary>Clothes weigh nothing.</summary>
    public bool CheckClothesBear() => true;

    /// <summary>Whether an entry may be dropped.</summary>
    public bool CheckBagNonCombatBag(BagInfo info) =>
        info.itemType != ItemType.UnCombat || Configs.NonCombatBag.GetValueOrDefault(info.itemID)?.DiscardLimit != 0;

    /// <summary>Whether an item may be used in the player's present pose.</summary>
    public bool CheckBagInfoUseBoo(Configs.Battle_BagItem item) => Player is not { } player || (ItemUsable)item.Usable switch
    {
        ItemUsable.Never => false,
        ItemUsable.NotSwimming => player.Actor.PoseState != eActorState.Swimming,
        ItemUsable.OnlyDriving => player.Actor.PoseState == eActorState.Drive,
        _ => true,
    };

    /// <summary>False for medicine and food that could not heal him any further.</summary>
    public bool CheckCureInfoUseBoo(BagInfo info)
    {
        if (!Configs.Battle_Bag.ContainsKey(info.itemID))
        {
            EngineLog.Warning($"想要使用不在battle_bag表中的物品，物品ID：{info.itemID}");
            return false;
        }
        return Player?.CharData.CanUseHpItem(info.itemID) == true;
    }

    /// <summary>Whether the player's settings ask for more of an item.</summary>
    public bool AutoPickup(int itemId)
    {
        var settings = GameSettings.Instance.PickupSetting;
        if (ItemConfigUtils.GetItemType(itemId) == ItemType.UnCombat) return settings.AutoPickupUnCombat;
        return m_BagItemCountDic.GetValueOrDefault(itemId) < settings.m_AutoPickupDic.GetValueOrDefault(itemId);
    }

    /// <summary>Whether he carries all that his settings ask for of an item. Most items have no such limit.</summary>
    public bool HasEnough(int itemId) => GameSettings.Instance.PickupSetting.m_AutoPickupDic.ContainsKey(itemId) && !AutoPickup(itemId);

    public void SetAutoPickBoo(bool isOn)
    {
        isAutoPickBoo = isOn;
        if (isOn) EventCenter.fire(Events.NEAR_CHECK_REFRESH);
    }

    public void SetAutoPickPlayerBoo(bool isOn)
    {
        isAutoPickPlayerBoo = isOn;
        if (isOn) EventCenter.fire(Events.NEAR_CHECK_REFRESH);
    }

    int Capacity(int candidateId = 0) => BagRules.Capacity(
        BattleHelper.GetLocalActorBagCapacity(), _HeadWeaponInfo.weaponID, _BodyWeaponInfo.weaponID, _BagWeaponInfo.weaponID, candidateId);

    float CarriedWeight()
    {
        var weight = 0f;
        foreach (var entry in _BagInfoList) weight += BagRules.WeightOf(entry.itemID, entry.itemNum);
        return weight;
    }
}
