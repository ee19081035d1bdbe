namespace Tavrin.Battle;

/// <summary>What downed or killed somebody, as the kill feed tells it.</summary>
public enum KillDamageType
{
    BLOOD = 0,
    LIGHT = 1,
    BOOM = 2,
    ZOOM = 3,
    WEAPON = 4,
    MELLEE_WEAPON = 5,
    DRIVER = 6,
}
