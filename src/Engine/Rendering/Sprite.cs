using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A part of a texture that widgets show.</summary>
public sealed class Sprite(Texture texture, Rect area) : Asset
{
    public Sprite(Texture texture) : this(texture, new Rect(0, 0, texture.Width, texture.Height)) { }

    public Texture Texture { get; } = texture;
    /// <summary>In pixels of the texture, from its bottom left.</summary>
    public Rect Area { get; } = area;
    /// <summary>Left, bottom, right and top edges that keep their size when the sprite is stretched.</summary>
    public Vector4 Border { get; init; }
    public Vector2 Size => Area.Size;
}
