using System.Numerics;

namespace Tavrin.Engine.Desktop;

/// <summary>Place and colour of one copy of a mesh.</summary>
struct Instance
{
    /// <summary>The rows of the matrix that takes a column vector to the world.</summary>
    public Vector4 Row0, Row1, Row2;
    public Vector4 Tint;

    public void Set(in Matrix4x4 m, Vector4 tint)
    {
        Row0 = new Vector4(m.M11, m.M21, m.M31, m.M41);
        Row1 = new Vector4(m.M12, m.M22, m.M32, m.M42);
        Row2 = new Vector4(m.M13, m.M23, m.M33, m.M43);
        Tint = tint;
    }
}
