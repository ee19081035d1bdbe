/*
 * Hands the share on negated: 20 in value2 changes the reload time by -0.2.
 */
using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>The listed weapons reload faster.</summary>
public sealed class BufferReloadSpdChange : WeaponRateEffect
{
    protected override void Change(WeaponType type, float share) => Data.ChangeWeaponReloadTime(type, -share);
}
