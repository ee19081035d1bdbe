namespace Tavrin.Items;

/// <summary>Where a scope is.</summary>
public enum BagMirrorType
{
    BAG,
    ACTIVE_WEAPON,
    NO_ACTIVE_WEAPON,
}
