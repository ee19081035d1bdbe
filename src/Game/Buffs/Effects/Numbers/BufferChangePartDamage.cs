using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>He takes less damage under the listed pieces; value2 has a percentage for each.</summary>
public sealed class BufferChangePartDamage : LastingEffect
{
    Dictionary<BattleItemType, float> _ChangeValueDic = [];

    public override void OnAdd() => _ChangeValueDic = BuffValues.ByItem(value1, index => -BuffValues.Share(Values2, index));

    protected override void Apply(int sign)
    {
        foreach (var (type, share) in _ChangeValueDic) Data.ChangePartDamageRate(type, sign * share);
    }
}
