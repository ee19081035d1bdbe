/*
 * Makes the ground and boxes that the ray benchmark casts against. Ground and Boxes return plain
 * data, from which Fill makes scene objects with colliders and LibraryWorld makes bodies, so both
 * sides meet the same shapes. Boxes draws from Randoms, which has to be seeded first if runs are
 * to agree.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Bench;

/// <summary>800 by 400 metres of hilly ground with boxes on it. Every fifth box is on a layer that the rays pass over.</summary>
static class Landscape
{
    public const int Layers = 1 << (int)ELayer.Default | 1 << (int)ELayer.Terrain;
    const int Columns = 200, Rows = 100, Cell = 4;

    public record struct Box(Vector3 Center, Vector3 Size, Quaternion Rotation, ELayer Layer);

    public static Mesh Ground()
    {
        var vertices = new List<Vector3>();
        var triangles = new List<int>();
        for (var z = 0; z <= Rows; z++)
        {
            for (var x = 0; x <= Columns; x++)
            {
                var place = new Vector2(x - Columns / 2, z - Rows / 2) * Cell;
                vertices.Add(new Vector3(place.X, MathF.Sin(place.X / 20) * 2 + MathF.Cos(place.Y / 15) * 2, place.Y));
                // The last column and row close the cells before them and start none of their own.
                if (x == Columns || z == Rows) continue;
                // A row has 201 vertices, so i + 201 lies one row on. The cell at x 2, z 1 has i =
                // 203 and the triangles 203, 404, 204 and 204, 404, 405.
                var i = z * (Columns + 1) + x;
                triangles.AddRange([i, i + Columns + 1, i + 1, i + 1, i + Columns + 1, i + Columns + 2]);
            }
        }
        return new Mesh { Vertices = [.. vertices], Triangles = [.. triangles] };
    }

    public static Box[] Boxes(int count)
    {
        var boxes = new Box[count];
        for (var i = 0; i < count; i++)
        {
            var size = new Vector3(Randoms.Range(0.5f, 4f), Randoms.Range(0.5f, 6f), Randoms.Range(0.5f, 4f));
            // Half the height puts the underside at 0, whatever the height of the ground there.
            var center = new Vector3(Randoms.Range(-400f, 400f), size.Y / 2, Randoms.Range(-200f, 200f));
            boxes[i] = new Box(center, size, Maths.Euler(0, Randoms.Range(0f, 360f), 0), i % 5 == 0 ? ELayer.Water : ELayer.Default);
        }
        return boxes;
    }

    public static void Fill(Mesh mesh, Box[] boxes)
    {
        new SceneObject("ground") { Layer = ELayer.Terrain }.Add<MeshCollider>().Mesh = mesh;
        foreach (var box in boxes)
        {
            var o = new SceneObject("box") { Layer = box.Layer };
            o.Transform.SetPositionAndRotation(box.Center, box.Rotation);
            o.Add<BoxCollider>().Size = box.Size;
        }
    }
}
