using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>The map as it is seen from the air: a coarse ground that wears the map's picture, with roofs, landmarks and trees on it.</summary>
static class LowGround
{
    const float BlockMetres = 64;
    /// <summary>Along each side of a block with land in it. One under water is a single square.</summary>
    const int LandCells = 4;
    /// <summary>A river is narrower than this.</summary>
    const float RiverMetres = 48;
    /// <summary>A river's bed lies so high above the water that its cells never dip into it: the picture shows the river.</summary>
    const float RiverLift = 1;
    /// <summary>What is smaller both ways is only painted on.</summary>
    const float PieceRadius = 4, PieceHeight = 7;

    public static Mesh Ground(Layout layout)
    {
        var bounds = layout.Bounds;
        // One more all around, as a bed for shallows that reach past the bounds.
        var blocks = (int)MathF.Ceiling(bounds.Width / BlockMetres) + 2;
        var joined = new MeshJoiner();
        for (var i = 0; i < blocks * blocks; i++) AddBlock(layout, bounds.Min + new Vector2(i % blocks - 1, i / blocks - 1) * BlockMetres, joined);
        var mesh = joined.ToMesh();
        mesh.Uvs = Array.ConvertAll(mesh.Vertices, vertex => (vertex.XZ() - bounds.Min) / bounds.Size);
        return mesh;
    }

    public static Mesh Pieces(Layout layout)
    {
        var joined = new MeshJoiner();
        foreach (var placed in layout.Pieces.Where(IsSeenFromTheAir)) joined.Add(placed.Piece.Mesh.At(float.MaxValue), placed.Place);
        joined.RemoveUndersides();
        return joined.ToMesh();
    }

    static bool IsSeenFromTheAir(Placed placed) =>
        placed.IsScenery && (placed.Radius >= PieceRadius || placed.Piece.Mesh.Bounds.Max.Y * placed.Place.Y.Length() >= PieceHeight);

    static void AddBlock(Layout layout, Vector2 corner, MeshJoiner mesh)
    {
        const int corners = LandCells + 1;
        var hasLand = Enumerable.Range(0, corners * corners).Select(i => corner + new Vector2(i % corners, i / corners) * BlockMetres / LandCells)
            .Any(point => layout.Terrain.HeightAt(point) > layout.WaterLevelAt(point));
        var cells = hasLand ? LandCells : 1;
        for (var i = 0; i < cells * cells; i++)
        {
            var (z, x) = Math.DivRem(i, cells);
            mesh.Quad(At(x, z), At(x, z + 1), At(x + 1, z + 1), At(x + 1, z), uint.MaxValue);
        }

        Vector3 At(int x, int z)
        {
            var point = corner + new Vector2(x, z) * BlockMetres / cells;
            return IsRiver(layout, point) ? new Vector3(point.X, layout.WaterLevelAt(point) + RiverLift, point.Y) : layout.OnGround(point);
        }
    }

    /// <summary>Whether there is water at a point, and land on two opposite sides.</summary>
    static bool IsRiver(Layout layout, Vector2 point)
    {
        return !IsLand(point) && Enumerable.Range(0, 4).Select(static i => MathF.PI / 4 * i)
            .Any(angle => IsLand(point + Side(angle)) && IsLand(point - Side(angle)));

        bool IsLand(Vector2 at) => layout.Terrain.HeightAt(at) > layout.WaterLevelAt(at);

        static Vector2 Side(float angle) => new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * (RiverMetres / 2);
    }
}
