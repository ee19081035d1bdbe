using Tavrin.Config;
using Tavrin.Items;

namespace Tavrin.Buffs;

/// <summary>Repairs the listed pieces by value2, at the beginning and at each interval.</summary>
public sealed class BufferChangeArmorDurability : BufferEffectBase
{
    Dictionary<BattleItemType, float> _ChangeValueDic = [];

    public override void OnAdd()
    {
        if (value2 != "") _ChangeValueDic = BuffValues.ByItem(value1, _ => BuffValues.Number(value2));
    }

    public override void OnBeginExecute(List<object>? args) => OnIntervalExecute();

    public override void OnIntervalExecute()
    {
        foreach (var (type, amount) in _ChangeValueDic)
        {
            if (type == BattleItemType.Armor) Repair(CharEqpItemType.Armor, amount);
            else if (type == BattleItemType.Helmet) Repair(CharEqpItemType.Helmet, amount);
        }
    }

    void Repair(CharEqpItemType slot, float amount)
    {
        if (Core.CharData.GetEqpData<CharEqpItemArmor>(slot) is not { } worn) return;
        if (!Configs.Battle_Bag.TryGetValue(worn.ItemID, out var row) || worn.Durability == row.Durability) return;
        worn.Durability = Math.Min(worn.Durability + amount, row.Durability);
        Core.CharData.SyncEqpData(slot);
        // Off and on again, so that icon and sound tell of each repair.
        Buff.QuitActiveFuffer();
        Buff.EnterActiveBuffer();
    }
}
