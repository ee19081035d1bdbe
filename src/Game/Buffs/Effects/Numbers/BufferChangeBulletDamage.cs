using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>He takes less damage from the listed weapons.</summary>
public sealed class BufferChangeBulletDamage : WeaponRateEffect
{
    protected override void Change(WeaponType type, float share) => Data.ChangeBulletDamageRate(type, -share);
}
