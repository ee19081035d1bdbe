/*
 * Stores a navigation grid as width, depth, cells and a counted list of regions. The data carries
 * no field names, so Read and Write must keep the same order, down to area, middle and neighbours
 * within a region.
 */
namespace Tavrin.Engine;

public sealed class NavigationFormat : AssetFormat<NavigationGrid>
{
    public override string Extension => ".navigation";

    public override NavigationGrid Read(AssetReader reader)
    {
        var width = reader.Int();
        var depth = reader.Int();
        var cells = reader.Array<NavigationCell>();
        var regions = new NavigationRegion[reader.Count()];
        for (var i = 0; i < regions.Length; i++) regions[i] = new NavigationRegion(reader.Int(), reader.Int(), reader.Array<int>());
        // Multiplying as long avoids overflow: 65536 by 65536 would wrap to 0 as int and match an
        // empty cell array.
        if (width <= 0 || (long)width * depth != cells.Length) throw new InvalidDataException($"{cells.Length} cells are not {width} by {depth}.");
        return new NavigationGrid(width, depth, cells, regions);
    }

    public override void Write(AssetWriter writer, NavigationGrid grid)
    {
        writer.Int(grid.Width);
        writer.Int(grid.Depth);
        writer.Array<NavigationCell>(grid.Cells);
        writer.Int(grid.Regions.Length);
        foreach (var region in grid.Regions)
        {
            writer.Int(region.Area);
            writer.Int(region.Middle);
            writer.Array<int>(region.Neighbours);
        }
    }
}
