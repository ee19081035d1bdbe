/*
 * Shares a weapon type between tasks; made without a value, it starts at the enum's zero.
 */
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ai;

public sealed class SharedWeaponType(WeaponType value) : SharedVariable<WeaponType>(value)
{
    public SharedWeaponType() : this(default) { }
}
