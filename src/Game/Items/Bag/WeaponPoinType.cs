namespace Tavrin.Items;

/// <summary>The equipment slot that a screen points at.</summary>
public enum WeaponPoinType
{
    NONE,
    MAIN,
    RESERVE,
    ASSISTANT,
    MELEE,
    HEAD,
    BODY,
    BAG,
    SPECIAL,
}
