using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A corner of a UI triangle, in canvas units (world units).</summary>
public struct UiVertex
{
    public Vector3 Position;
    public Vector2 Uv;
    /// <summary>A second set for materials that ask for it.</summary>
    public Vector2 Uv2;
    /// <summary>As <see cref="Color.ToRgba"/> gives it, group alpha included.</summary>
    public uint Color;
}
