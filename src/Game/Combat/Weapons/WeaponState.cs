namespace Tavrin.Combat;

public enum WeaponState
{
    idle = 0,
    firing = 1,
}
