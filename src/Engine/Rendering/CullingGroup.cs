using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Many spheres, of which a camera sees some.</summary>
/// <param name="spheres">Centre and, as W, radius.</param>
public sealed class CullingGroup(Vector4[] spheres)
{
    /// <summary>Writes the indices of those in the view to the front of <paramref name="indices"/>, and tells how many they are.</summary>
    public int QueryVisible(Camera camera, Span<int> indices)
    {
        var frustum = camera.Frustum;
        var count = 0;
        for (var i = 0; i < spheres.Length; i++)
            if (frustum.Touches(spheres[i].AsVector3(), spheres[i].W)) indices[count++] = i;
        return count;
    }
}
