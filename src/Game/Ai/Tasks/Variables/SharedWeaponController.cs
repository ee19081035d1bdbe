/*
 * Shares a weapon between tasks; it may be null, and starts so when made without one.
 */
using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.Ai;

public sealed class SharedWeaponController(WeaponController? value) : SharedVariable<WeaponController?>(value)
{
    public SharedWeaponController() : this(null) { }
}
