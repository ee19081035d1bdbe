namespace Tavrin.Render;

/// <summary>The levels of drawing quality, and the chosen one.</summary>
public static class TavrinQualitySettings
{
    /// <summary>Applies the chosen level. Only the first call works.</summary>
    public static void Init() { }
}
