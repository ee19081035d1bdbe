namespace Tavrin.Combat;

/// <summary>How a gun is loaded.</summary>
public enum ReloadType
{
    /// <summary>By the magazine.</summary>
    Normal = 1,
    /// <summary>Round by round.</summary>
    Single = 2,
    /// <summary>All at once when empty, else round by round.</summary>
    Blend = 3,
}
