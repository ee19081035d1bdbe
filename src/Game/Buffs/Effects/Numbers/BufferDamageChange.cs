using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>He deals more damage with the listed weapons.</summary>
public sealed class BufferDamageChange : WeaponRateEffect
{
    protected override void Change(WeaponType type, float share) => Data.ChangeWeaponDamageRate(type, share);
}
