namespace Tavrin.Buffs;

/// <summary>The listed weapons hold more rounds; value2 has a number for each.</summary>
public sealed class BufferAddWeaponClip : LastingEffect
{
    protected override void Apply(int sign)
    {
        foreach (var (type, rounds) in BuffValues.Weapons(value1).Zip(BuffValues.Wholes(Values2))) Data.ChangeWeaponExtraClip(type, sign * rounds);
    }
}
