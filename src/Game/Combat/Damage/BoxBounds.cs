using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Combat;

/// <summary>A turned box in the world, such as a part of a body.</summary>
/// <param name="position">Its centre.</param>
/// <param name="scale">Its full size.</param>
/// <param name="extents">Half its size.</param>
public record struct BoxBounds(Vector3 position, Vector3 scale, Vector3 extents, Quaternion rotation)
{
    /// <summary>Whether a ray meets it, and how far along.</summary>
    public readonly bool IntersectRay(Vector3 origin, Vector3 direction, out float distance)
    {
        var intoBox = Quaternion.Inverse(rotation);
        return Bounds.Around(Vector3.Zero, scale).Raycast(Vector3.Transform(origin - position, intoBox), Vector3.Transform(direction, intoBox), out distance);
    }
}
