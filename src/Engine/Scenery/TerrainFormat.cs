/*
 * Stores a terrain's grid and heights, then a flag that tells whether three arrays of paint
 * follow; Read takes them in the order of Write.
 */
namespace Tavrin.Engine;

public sealed class TerrainFormat : AssetFormat<Terrain>
{
    public override string Extension => ".terrain";

    public override Terrain Read(AssetReader reader)
    {
        var origin = reader.Vector2();
        var cellSize = reader.Float();
        var cells = reader.Int();
        var heights = reader.Array<float>();
        // Each side has one corner more than cells, so 8 cells need 81 heights. The product is a
        // long, because as an int 65536 * 65536 would wrap to 0, and 65535 cells would pass with
        // no heights.
        if (cells <= 0 || (cells + 1L) * (cells + 1) != heights.Length) throw new InvalidDataException($"{heights.Length} heights don't fit {cells} cells.");
        var paint = reader.Bool() ? new TerrainPaint(reader.Array<uint>(), reader.Array<byte>(), reader.Array<byte>()) : null;
        return new Terrain(origin, cellSize, cells, heights) { Paint = paint };
    }

    public override void Write(AssetWriter writer, Terrain terrain)
    {
        writer.Vector(terrain.Origin);
        writer.Float(terrain.CellSize);
        writer.Int(terrain.Cells);
        writer.Array<float>(terrain.Heights);
        writer.Bool(terrain.Paint != null);
        if (terrain.Paint is not { } paint) return;
        writer.Array<uint>(paint.Colors);
        writer.Array<byte>(paint.Corners);
        writer.Array<byte>(paint.Borders);
    }
}
