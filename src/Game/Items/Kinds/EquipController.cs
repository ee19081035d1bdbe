/*
 * Joins a piece of equipment's table row to the net id of its record. CharEqpNodeArmor makes a new
 * one for each item, and calls DataInit before handing it to the weapons, because the part type
 * comes from the row and later tells them what to remove.
 */
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Items;

/// <summary>What the tables say of a helmet, armour or bag.</summary>
public sealed class EquipController(int configId) : BaseController(configId)
{
    public Configs.Battle_BagItem? BagItem;
    /// <summary>
    /// Stays Count until DataInit finds a row.
    /// </summary>
    public EquipmentType PartType = EquipmentType.Count;
    public uint NetId;

    /// <summary>The share of a hit that it takes off; all of it without a row.</summary>
    public float ReduceRate => BagItem == null ? 1 : BagItem.ReduceDmgRate / 100f;

    public CharEqpItemType EqpType => SlotOf(PartType);

    /// <summary>
    /// Anything but a helmet or armour falls to the bag slot, Count included.
    /// </summary>
    public static CharEqpItemType SlotOf(EquipmentType part) => part switch
    {
        EquipmentType.Helmet => CharEqpItemType.Helmet,
        EquipmentType.Armour => CharEqpItemType.Armor,
        _ => CharEqpItemType.Bag,
    };

    public static EquipmentType GetEquipPartType(int bagType) => (BattleItemType)bagType switch
    {
        BattleItemType.Armor => EquipmentType.Armour,
        BattleItemType.Bag => EquipmentType.Knapsack,
        BattleItemType.Helmet => EquipmentType.Helmet,
        _ => EquipmentType.Count,
    };

    public override void DataInit()
    {
        // A missing row is logged, not thrown, and leaves PartType as it was.
        BagItem = Configs.Battle_Bag.GetValueOrDefault(ConfigId);
        if (BagItem != null) PartType = GetEquipPartType(BagItem.Type);
        else EngineLog.Error($"-------------Vesktest-------------BagItem is Null:{ConfigId}");
    }

    public void SetItemData(CharEqpItemBase data) => NetId = data.NetID;
}
