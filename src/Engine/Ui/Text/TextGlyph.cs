using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A character that was given its place.</summary>
struct TextGlyph
{
    public int Character;
    /// <summary>Its index in the text, tags included.</summary>
    public int Index;
    /// <summary>Of the pen on the baseline, from the top left of the text.</summary>
    public Vector2 Position;
    public float Advance;
    public float Size;
    /// <summary>As <see cref="Color.ToRgba"/> gives it; 0 for that of the text.</summary>
    public uint Color;
    public Font Font;
    /// <summary>Stands in place of a character.</summary>
    public Sprite? Picture;
}
