namespace Tavrin.Engine;

/// <summary>Ground of one area that hangs together within one tile of the grid, and the regions that one can walk into from it.</summary>
/// <param name="Middle">Its cell that lies nearest to its centre.</param>
public sealed record NavigationRegion(int Area, int Middle, int[] Neighbours)
{
    /// <summary>Cells along the side of a tile.</summary>
    public const int TileCells = 32;
}
