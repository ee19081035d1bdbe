using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// Ground as a square grid of heights, row by row from the south-west. Each cell is two triangles, split from its
/// north-west to its south-east corner.
/// </summary>
public sealed class Terrain : Asset
{
    /// <summary>Cells along the side of a block, which is what queries skip and what one patch draws.</summary>
    public const int BlockCells = 8;

    readonly Vector2[] blockHeights;

    public Terrain(Vector2 origin, float cellSize, int cells, float[] heights)
    {
        Origin = origin;
        CellSize = cellSize;
        Cells = cells;
        Heights = heights;
        Blocks = (cells + BlockCells - 1) / BlockCells;
        blockHeights = new Vector2[Blocks * Blocks];
        for (var i = 0; i < blockHeights.Length; i++) blockHeights[i] = FindHeights(i % Blocks * BlockCells, i / Blocks * BlockCells, BlockCells);
        Bounds = BoundsOf(0, 0, Blocks * BlockCells);
    }

    /// <summary>x and z of the south-west corner.</summary>
    public Vector2 Origin { get; }
    public float CellSize { get; }
    /// <summary>Along one side; there is one corner more.</summary>
    public int Cells { get; }
    public float[] Heights { get; }
    public Bounds Bounds { get; }

    /// <summary>Null for ground that nobody looks at.</summary>
    public TerrainPaint? Paint { get; init; }

    int Blocks { get; }

    /// <summary>Where a corner's values stand in the arrays.</summary>
    public int IndexOf(int x, int z) => z * (Cells + 1) + x;

    public Vector3 Corner(int x, int z) => new(Origin.X + x * CellSize, Heights[IndexOf(x, z)], Origin.Y + z * CellSize);

    /// <summary>The height on the triangles at (x, z); beyond the rim, that of the rim.</summary>
    public float HeightAt(Vector2 point)
    {
        var place = Vector2.Clamp((point - Origin) / CellSize, Vector2.Zero, new Vector2(Cells));
        var x = Math.Min((int)place.X, Cells - 1);
        var z = Math.Min((int)place.Y, Cells - 1);
        var east = place.X - x;
        var north = place.Y - z;
        var southEast = Heights[IndexOf(x + 1, z)];
        var northWest = Heights[IndexOf(x, z + 1)];
        return east + north <= 1
            ? Heights[IndexOf(x, z)] * (1 - east - north) + southEast * east + northWest * north
            : Heights[IndexOf(x + 1, z + 1)] * (east + north - 1) + southEast * (1 - north) + northWest * (1 - east);
    }

    /// <summary>The box around a square of cells: a single one, or whole blocks.</summary>
    public Bounds BoundsOf(int x, int z, int cells)
    {
        var heights = cells < BlockCells ? FindHeights(x, z, cells) : FindBlockHeights(x / BlockCells, z / BlockCells, cells / BlockCells);
        var min = Origin + new Vector2(x, z) * CellSize;
        var max = Origin + new Vector2(Math.Min(Cells, x + cells), Math.Min(Cells, z + cells)) * CellSize;
        return new Bounds(new Vector3(min.X, heights.X, min.Y), new Vector3(max.X, heights.Y, max.Y));
    }

    /// <summary>The lowest and the highest.</summary>
    Vector2 FindHeights(int fromX, int fromZ, int cells)
    {
        var range = new Vector2(float.MaxValue, float.MinValue);
        for (var z = fromZ; z <= Math.Min(Cells, fromZ + cells); z++)
            for (var x = fromX; x <= Math.Min(Cells, fromX + cells); x++) range = Widen(range, new Vector2(Heights[IndexOf(x, z)]));
        return range;
    }

    Vector2 FindBlockHeights(int fromX, int fromZ, int blocks)
    {
        var range = new Vector2(float.MaxValue, float.MinValue);
        for (var z = fromZ; z < Math.Min(Blocks, fromZ + blocks); z++)
            for (var x = fromX; x < Math.Min(Blocks, fromX + blocks); x++) range = Widen(range, blockHeights[z * Blocks + x]);
        return range;
    }

    static Vector2 Widen(Vector2 range, Vector2 other) => new(MathF.Min(range.X, other.X), MathF.Max(range.Y, other.Y));
}
