using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>The listed weapons kick more from the hip, or less for a negative value.</summary>
public sealed class BufferChangeRecoilNoScope : WeaponRateEffect
{
    protected override void Change(WeaponType type, float share) => Data.ChangeWeaponRecoil(type, share);
}
