namespace Tavrin.Engine;

/// <summary>A corner's grain travels in its colour: solid things don't need the last few steps of their alpha.</summary>
public static class Grains
{
    /// <summary>Of the material that shows them.</summary>
    public const string Keyword = "_GRAIN_ON";

    public static Material NewMaterial()
    {
        var material = new Material(Shaders.Solid);
        material.SetKeyword(Keyword, on: true);
        return material;
    }

    /// <param name="rgba">As <see cref="Color.ToRgba"/> gives it.</param>
    public static uint Mark(uint rgba, EGrain grain) => rgba & 0xFFFFFF | (uint)(byte.MaxValue - (int)grain) << 24;
}
