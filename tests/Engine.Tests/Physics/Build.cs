using System.Numerics;

namespace Tavrin.Engine.Tests;

/// <summary>Colliders for tests, each on an object of its own.</summary>
static class Build
{
    public static T At<T>(Vector3 place, ELayer layer = ELayer.Default, Vector3 euler = default) where T : Collider, new()
    {
        var o = new SceneObject(typeof(T).Name) { Layer = layer };
        o.Transform.SetPositionAndRotation(place, Maths.Euler(euler));
        return o.Add<T>();
    }

    public static BoxCollider Box(Vector3 center, Vector3 size, ELayer layer = ELayer.Default, Vector3 euler = default)
    {
        var box = At<BoxCollider>(center, layer, euler);
        box.Size = size;
        return box;
    }

    /// <summary>A square of ground around the origin, in cells of one metre, seen from above.</summary>
    public static T Ground<T>(int half, Func<int, int, float>? height = null) where T : TriangleCollider, new()
    {
        var side = half * 2 + 1;
        var mesh = new Mesh { Vertices = new Vector3[side * side], Triangles = new int[(side - 1) * (side - 1) * 6] };
        for (var z = 0; z < side; z++)
            for (var x = 0; x < side; x++) mesh.Vertices[z * side + x] = new(x - half, height?.Invoke(x - half, z - half) ?? 0, z - half);
        var at = 0;
        for (var z = 0; z < side - 1; z++)
        {
            for (var x = 0; x < side - 1; x++)
            {
                var i = z * side + x;
                foreach (var corner in (ReadOnlySpan<int>)[i, i + side, i + 1, i + 1, i + side, i + side + 1]) mesh.Triangles[at++] = corner;
            }
        }
        var ground = At<T>(default);
        ground.Mesh = mesh;
        return ground;
    }

    public static void Near(Vector3 expected, Vector3 actual, float tolerance = 1e-3f) =>
        Assert.True(Vector3.Distance(expected, actual) < tolerance, $"expected {expected}, got {actual}");
}
