namespace Tavrin.Buffs;

/// <summary>He may not use the listed weapons. Bans are not counted: the first to end lifts it.</summary>
public sealed class BufferUnuseWeapon : LastingEffect
{
    protected override void Apply(int sign)
    {
        foreach (var type in BuffValues.Weapons(value1)) Data.changeWeaponUnuseTypeList(type, add: sign > 0);
    }
}
