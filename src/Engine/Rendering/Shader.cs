namespace Tavrin.Engine;

/// <summary>A way of drawing surfaces, known by its name.</summary>
public sealed class Shader : Asset
{
    internal Shader(string name, EBlend blend, bool isLit = false)
    {
        Name = name;
        Blend = blend;
        IsLit = isLit;
    }

    public EBlend Blend { get; }
    /// <summary>Sun, shadows and the light from everywhere count for it.</summary>
    public bool IsLit { get; }
    /// <summary>All that is drawn with it counts as one see-through body: its inner and rear surfaces stay hidden.</summary>
    public bool HidesOwnInside { get; internal init; }
    /// <summary>Nothing solid hides what is drawn with it.</summary>
    public bool IgnoresDepth { get; internal init; }
}
