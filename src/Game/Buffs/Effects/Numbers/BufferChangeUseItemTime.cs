using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>He uses the listed kinds of items faster, by the percentage of value2.</summary>
public sealed class BufferChangeUseItemTime : LastingEffect
{
    List<BattleItemType> iTypeList = [];
    float changeVal;

    public override void OnAdd()
    {
        iTypeList = BuffValues.Items(value1);
        changeVal = -BuffValues.Share(value2);
    }

    protected override void Apply(int sign)
    {
        foreach (var type in iTypeList) Data.ChangeItemUseTime(type, sign * changeVal);
    }
}
