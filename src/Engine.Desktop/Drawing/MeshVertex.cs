using System.Numerics;

namespace Tavrin.Engine.Desktop;

/// <summary>A corner of a model as the graphics card gets it.</summary>
record struct MeshVertex
{
    public Vector3 Position;
    /// <summary>Four signed bytes, the last unused.</summary>
    public uint Normal;
    public uint Color;
    public Vector2 Uv;
    /// <summary>Four bytes, the first is the bone.</summary>
    public uint Bone;

    public static uint PackNormal(Vector3 n)
    {
        static uint Byte(float value) => (uint)(byte)(sbyte)MathF.Round(value * 127);
        return Byte(n.X) | Byte(n.Y) << 8 | Byte(n.Z) << 16;
    }
}
