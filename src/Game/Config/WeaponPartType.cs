namespace Tavrin.Config;

/// <summary>The slot of a gun that a part is fitted to.</summary>
public enum WeaponPartType
{
    Muzzle,
    Wrap,
    Magazine,
    Scope,
    Stock,
    Unique,
    /// <summary>The number of slots, and the answer for what is no part.</summary>
    Count,
}
