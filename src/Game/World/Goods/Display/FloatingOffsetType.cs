namespace Tavrin.World;

/// <summary>The space in which something sways.</summary>
public enum FloatingOffsetType
{
    /// <summary>Its parent's.</summary>
    Relative,
    /// <summary>The world's.</summary>
    Absolute,
}
