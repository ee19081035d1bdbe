using System.Globalization;
using System.Numerics;

namespace Tavrin.App;

public static class VectorExtention
{
    /// <summary>From the ground plane into space: its second axis becomes z.</summary>
    public static Vector3 ToVector3(this Vector2 v2, float y) => new(v2.X, y, v2.Y);

    public static string ToFloatString(this Vector3 v) => string.Create(CultureInfo.InvariantCulture, $"({v.X}, {v.Y}, {v.Z})");
}
