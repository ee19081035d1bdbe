using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>He may not use the listed weapons. Bans are not counted: the first to end lifts it.</summary>
public sealed class BufferUnuseWeapon : LastingEffect
{
    List<WeaponType> wTypeList = [];

    public override void OnAdd() => wTypeList = BuffValues.Weapons(value1);

    protected override void Apply(int sign)
    {
        foreach (var type in wTypeList) Data.changeWeaponUnuseTypeList(type, add: sign > 0);
    }
}
