namespace Tavrin.Render;

/// <summary>How a glowing thing was named.</summary>
public enum eGlowOptType
{
    /// <summary>An object, with the renderers that were found under it.</summary>
    SpecialGO = 0,
    /// <summary>A list of renderers, under a number.</summary>
    SpecialRenderers = 1,
}
