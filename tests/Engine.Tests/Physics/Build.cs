/*
 * Sets up colliders in one call for the physics tests and compares points. At makes the object,
 * places it and adds the collider; Box and Ground build on it and then set the shape. Ground can
 * give the same heights to a terrain or to a mesh, so a test may choose either.
 */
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
    public static T Ground<T>(int half, Func<int, int, float>? height = null) where T : Collider, new()
    {
        // Corners are one more than cells. They go row by row with x fastest: for half = 1, index
        // 5 is x = 5 % 3 - 1 = 1 and z = 5 / 3 - 1 = 0.
        var side = half * 2 + 1;
        var heights = Enumerable.Range(0, side * side).Select(i => height?.Invoke(i % side - half, i / side - half) ?? 0);
        var terrain = new Terrain(new Vector2(-half), cellSize: 1, cells: half * 2, [.. heights]);
        var ground = At<T>(default);
        if (ground is TerrainCollider grid) grid.Terrain = terrain;
        if (ground is MeshCollider triangles) triangles.Mesh = MeshOf(terrain);
        return ground;
    }

    static Mesh MeshOf(Terrain terrain)
    {
        var mesh = new MeshJoiner();
        for (var z = 0; z < terrain.Cells; z++)
            for (var x = 0; x < terrain.Cells; x++)
                mesh.Quad(terrain.Corner(x + 1, z), terrain.Corner(x, z), terrain.Corner(x, z + 1), terrain.Corner(x + 1, z + 1), color: 0);
        return mesh.ToMesh();
    }

    /// <summary>
    /// The tolerance is for the distance between the points, not for each axis.
    /// </summary>
    public static void Near(Vector3 expected, Vector3 actual, float tolerance = 1e-3f) =>
        Assert.True(Vector3.Distance(expected, actual) < tolerance, $"expected {expected}, got {actual}");
}
