using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Shows a terrain as a quadtree of patches of 8 × 8 cells, coarser with distance. Its side is 8 times a power of two.</summary>
public sealed class TerrainRenderer : SceneryRenderer
{
    /// <summary>A patch nearer than so many of its sides is split, for the sake of its colours.</summary>
    const float SplitSides = 1.5f;
    const float BackdropSplitSides = 1;
    /// <summary>An uneven one is split from farther off, or it would bury far players or let them float.</summary>
    const float UnevenSplitSides = 2.5f;
    /// <summary>How far a patch may lie off the true ground, for each metre of distance: a pixel and a half.</summary>
    const float TolerableError = 0.002f;
    /// <summary>As a figure fades into the fog, the ground may lie up to so many times as far off.</summary>
    const float HazeTolerance = 8;

    sealed class Patch(int x, int z, int cells, Bounds bounds)
    {
        public readonly int X = x, Z = z, Cells = cells;
        public readonly Bounds Bounds = bounds;
        public Patch[]? Quarters;
        public Mesh? Mesh;
        /// <summary>All that the fog leaves of it, in a quarter of the triangles.</summary>
        public Mesh? Outline;
        public float? ErrorMetres;
    }

    Patch? root;
    int splitsLeft;

    /// <summary>So many patches are split for the first time in one view. The others stay coarse for a frame or two, which spares a long one.</summary>
    public int MostNewSplits { get; set; } = int.MaxValue;

    /// <summary>x and z of where players go; null for everywhere. Beyond it the ground is only a backdrop, and stays coarser.</summary>
    public Rect? Playground;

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
        splitsLeft = MostNewSplits;
        if (Terrain is { } terrain) Choose(terrain, root ??= NewPatch(terrain, 0, 0, terrain.Cells), view, pieces);
    }

    void Choose(Terrain terrain, Patch patch, in SceneryView view, List<SceneryPiece> pieces)
    {
        if (!view.Shows(patch.Bounds)) return;
        var haze = Atmosphere.HasFog ? (patch.Bounds.DistanceTo(view.Eye) - Atmosphere.FogStart) / (Atmosphere.FogEnd - Atmosphere.FogStart) : 0;
        if (patch.Cells > Terrain.BlockCells && haze <= 1 && IsTooCoarse(terrain, patch, view, haze) && (patch.Quarters != null || splitsLeft-- > 0))
        {
            foreach (var quarter in patch.Quarters ??= Split(terrain, patch)) Choose(terrain, quarter, view, pieces);
            return;
        }
        var stride = patch.Cells / Terrain.BlockCells;
        var mesh = haze > 1 ? patch.Outline ??= MakeMesh(terrain, patch, stride * 2) : patch.Mesh ??= MakeMesh(terrain, patch, stride);
        pieces.Add(new SceneryPiece(mesh, Matrix4x4.Identity, patch.Bounds, CastsShadows: false));
    }

    /// <param name="haze">From 0 where the fog begins to 1 where it hides all.</param>
    bool IsTooCoarse(Terrain terrain, Patch patch, in SceneryView view, float haze)
    {
        var metres = view.SeemingDistance(patch.Bounds);
        var sides = metres / (patch.Cells * terrain.CellSize);
        if (Playground is { } area && !patch.Bounds.Touches(new Bounds(new(area.X, float.MinValue, area.Y), new(area.Max.X, float.MaxValue, area.Max.Y))))
            return sides < BackdropSplitSides;
        var tolerable = TolerableError * metres * float.Lerp(1, HazeTolerance, MathF.Max(0, haze));
        return sides < SplitSides || (sides < UnevenSplitSides && (patch.ErrorMetres ??= FindError(terrain, patch)) > tolerable);
    }

    /// <summary>How far the corners that a split would add lie off the patch's own edges.</summary>
    static float FindError(Terrain terrain, Patch patch)
    {
        var stride = patch.Cells / Terrain.BlockCells;
        var error = 0f;
        for (var i = 0; i < Terrain.BlockCells * Terrain.BlockCells; i++)
        {
            var x = patch.X + i % Terrain.BlockCells * stride;
            var z = patch.Z + i / Terrain.BlockCells * stride;
            foreach (var (from, to) in TerrainPaint.Edges)
            {
                var ends = terrain.Corner(x + from.X * stride, z + from.Z * stride) + terrain.Corner(x + to.X * stride, z + to.Z * stride);
                var middle = terrain.Corner(x + (from.X + to.X) * stride / 2, z + (from.Z + to.Z) * stride / 2);
                error = MathF.Max(error, MathF.Abs(ends.Y / 2 - middle.Y));
            }
        }
        return error;
    }

    static Patch NewPatch(Terrain terrain, int x, int z, int cells) => new(x, z, cells, terrain.BoundsOf(x, z, cells));

    static Patch[] Split(Terrain terrain, Patch patch)
    {
        var half = patch.Cells / 2;
        var quarters = new Patch[4];
        for (var i = 0; i < quarters.Length; i++) quarters[i] = NewPatch(terrain, patch.X + i % 2 * half, patch.Z + i / 2 * half, half);
        return quarters;
    }

    static Mesh MakeMesh(Terrain terrain, Patch patch, int stride)
    {
        var mesh = MeshJoiner.Borrow();
        var mesher = new TerrainMesher(terrain, stride, mesh);
        mesher.AddGround(patch.X, patch.Z, patch.Cells);
        mesher.AddSkirt(patch.X, patch.Z, patch.Cells);
        return mesh.ToMesh();
    }
}
