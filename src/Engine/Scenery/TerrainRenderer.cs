using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Shows a terrain as a quadtree of patches of 8 × 8 cells, coarser with distance. Its side is 8 times a power of two.</summary>
public sealed class TerrainRenderer : SceneryRenderer
{
    /// <summary>A patch nearer than so many of its sides is split. Fewer would bury far players, or let them float.</summary>
    const float SplitSides = 3;

    sealed class Patch(int x, int z, int cells, Bounds bounds)
    {
        public readonly int X = x, Z = z, Cells = cells;
        public readonly Bounds Bounds = bounds;
        public Patch[]? Quarters;
        public Mesh? Mesh;
    }

    Patch? root;

    [Saved]
    public Terrain? Terrain
    {
        get;
        set
        {
            field = value;
            root = null;
        }
    }

    public override Bounds Bounds => Terrain?.Bounds ?? default;

    public override void Choose(in SceneryView view, List<SceneryPiece> pieces)
    {
        if (Terrain is { } terrain) Choose(terrain, root ??= NewPatch(terrain, 0, 0, terrain.Cells), view, pieces);
    }

    static void Choose(Terrain terrain, Patch patch, in SceneryView view, List<SceneryPiece> pieces)
    {
        if (!view.Shows(patch.Bounds)) return;
        if (patch.Cells > Terrain.BlockCells && view.SeemingDistance(patch.Bounds) < SplitSides * patch.Cells / 2 * terrain.CellSize)
        {
            foreach (var quarter in patch.Quarters ??= Split(terrain, patch)) Choose(terrain, quarter, view, pieces);
            return;
        }
        pieces.Add(new SceneryPiece(patch.Mesh ??= MakeMesh(terrain, patch), Matrix4x4.Identity, patch.Bounds, CastsShadows: false));
    }

    static Patch NewPatch(Terrain terrain, int x, int z, int cells) => new(x, z, cells, terrain.BoundsOf(x, z, cells));

    static Patch[] Split(Terrain terrain, Patch patch)
    {
        var half = patch.Cells / 2;
        var quarters = new Patch[4];
        for (var i = 0; i < quarters.Length; i++) quarters[i] = NewPatch(terrain, patch.X + i % 2 * half, patch.Z + i / 2 * half, half);
        return quarters;
    }

    static Mesh MakeMesh(Terrain terrain, Patch patch)
    {
        var mesh = new MeshJoiner();
        var mesher = new TerrainMesher(terrain, patch.Cells / Terrain.BlockCells, mesh);
        mesher.AddGround(patch.X, patch.Z, patch.Cells);
        mesher.AddSkirt(patch.X, patch.Z, patch.Cells);
        return mesh.ToMesh();
    }
}
