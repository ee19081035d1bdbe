namespace Tavrin.Engine;

/// <summary>The colours of a <see cref="Terrain"/>. They meet inside its cells, so roads and shores need not follow the grid.</summary>
/// <param name="Colors">As <see cref="Color.ToRgba"/> gives them, marked by <see cref="Grains"/>.</param>
/// <param name="Corners">The index of each corner's colour.</param>
/// <param name="Borders">For each corner and each of <see cref="Edges"/>: where on that edge the colour changes, from 0 to 255.</param>
public sealed record TerrainPaint(uint[] Colors, byte[] Corners, byte[] Borders)
{
    /// <summary>The edges that belong to a corner, by the offsets of their ends: east, north, and the cell's diagonal.</summary>
    public static readonly ((int X, int Z) From, (int X, int Z) To)[] Edges = [((0, 0), (1, 0)), ((0, 0), (0, 1)), ((1, 0), (0, 1))];
}
