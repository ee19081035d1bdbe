using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>The listed weapons spread less.</summary>
public sealed class BufferPreciseChange : WeaponRateEffect
{
    protected override void Change(WeaponType type, float share) => Data.ChangeWeaponPrecision(type, share);
}
