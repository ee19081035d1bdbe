namespace Tavrin.Engine;

/// <summary>
/// The names in <see cref="Shaders.Globals"/> by which a game gives shadows of its own to all lit surfaces, where the
/// sun throws none.
/// </summary>
public static class DepthShadows
{
    /// <summary>What a camera drew with <see cref="Shaders.DepthMap"/>. Without it there are no such shadows.</summary>
    public const string Texture = "DepthMap_Texture";
    /// <summary>From the world to that camera's clip space.</summary>
    public const string Matrix = "DepthMap_Mat";
    /// <summary>How far a surface may lie behind the map's depth and still be lit, as a share of that camera's range.</summary>
    public const string Bias = "DepthMap_Bias";
    /// <summary>What is left of the sun in a shadow.</summary>
    public const string Color = "DepthMap_Color";

    /// <summary>Surfaces show their own distance from the light, in grey.</summary>
    public const string DepthOnlyKeyword = "SHADOWMODE_DEPTH_ONLY";
    /// <summary>Surfaces show the distance that the map holds for them, in grey.</summary>
    public const string ShadowDepthOnlyKeyword = "SHADOWMODE_SHADOW_DEPTH_ONLY";
}
