using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>The listed weapons hold more rounds; value2 has a number for each.</summary>
public sealed class BufferAddWeaponClip : LastingEffect
{
    List<WeaponType> wTypeList = [];
    List<int> wExtraClipList = [];

    public override void OnAdd()
    {
        wTypeList = BuffValues.Weapons(value1);
        wExtraClipList = BuffValues.Wholes(Values2);
    }

    protected override void Apply(int sign)
    {
        foreach (var (type, rounds) in wTypeList.Zip(wExtraClipList)) Data.ChangeWeaponExtraClip(type, sign * rounds);
    }
}
