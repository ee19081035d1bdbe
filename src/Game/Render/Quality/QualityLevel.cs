namespace Tavrin.Render;

/// <summary>How finely the game draws.</summary>
public enum QualityLevel
{
    /// <summary>As the player put it together.</summary>
    Custom = -1,
    Fastest = 0,
    Fast = 1,
    Simple = 2,
    Good = 3,
    Beautiful = 4,
    Fantastic = 5,
}
