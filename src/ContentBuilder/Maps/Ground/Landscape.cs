/*
 * Builds a terrain from the text of a map: it sizes a square grid, lets the shapes change the
 * heights in turn, and then has the ground painted. Apply reads one shape and hands it to the
 * method for its verb, which gives Change a function for the new height at a grid point. Later
 * shapes work on what earlier ones left, so their order matters. Coloured shapes are collected as
 * coats for the painter, while flats, roads and fields are kept as lists for callers.
 */
using System.Numerics;
using Tavrin.ContentBuilder.Models;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>Shapes the ground by the verbs of a map, one after the other, from a level plane at height 0.</summary>
sealed class Landscape
{
    readonly Vector2 origin;
    readonly float cellSize;
    readonly int cells;
    readonly float[] heights;
    /// <summary>From 0 at the shore to 1 inland. Noise and hills leave the sea and the beach alone.</summary>
    readonly float[] inland;
    readonly List<(Area Area, Color Color)> coats = [];
    /// <summary>
    /// Goes up by one with each shape, so that each noise differs. Adding or removing a shape
    /// therefore changes the noise and rims after it.
    /// </summary>
    int seed;

    /// <param name="bounds">The terrain lies around its centre, and is larger as far as whole patches ask.</param>
    public Landscape(TextNode text, Rect bounds, int seed)
    {
        text.AllowOnly("cell", "margin", "shape", "paint", "paved", "low");
        this.seed = seed;
        cellSize = text["cell"]?.Float() ?? 4;
        var side = MathF.Max(bounds.Width, bounds.Height) + 2 * (text["margin"]?.Float() ?? 0);
        if (cellSize <= 0 || side / cellSize > 1024) throw text.Error("A terrain has at most 1024 cells a side.");
        // The count of cells is a power of two and at least one block. Bounds of 300 by 200 with a
        // margin of 50 and cells of 4 metres need 100 cells and get 128, or 512 metres a side, if
        // a block is no larger than that.
        cells = Math.Max(Terrain.BlockCells, (int)BitOperations.RoundUpToPowerOf2((uint)MathF.Ceiling(side / cellSize)));
        origin = bounds.Center - new Vector2(cells * cellSize / 2);
        // There is one more corner than cells on each side, and rows follow one another along z.
        heights = new float[(cells + 1) * (cells + 1)];
        inland = [.. heights.Select(static _ => 1f)];
        foreach (var shape in text["shape"]?.Items ?? []) Apply(shape);
        // The painter has to ask for heights and slopes before there is any paint, so it gets a
        // terrain without it.
        var bare = new Terrain(origin, cellSize, cells, heights);
        // The seed here is the parameter, not the field that the shapes have counted up, so the
        // number of shapes does not itself alter the painter's seed.
        Terrain = new Terrain(origin, cellSize, cells, heights) { Paint = new GroundPainter(bare, text.Need("paint"), coats, seed).Paint(text["paved"]) };
    }

    public Terrain Terrain { get; }

    public List<Area> Flats { get; } = [];

    public List<Area> Roads { get; } = [];

    public List<(Area Area, string Crop)> Fields { get; } = [];

    /// <summary>In degrees.</summary>
    public static float SlopeAt(Terrain terrain, Vector2 point)
    {
        var east = new Vector2(terrain.CellSize, 0);
        var north = new Vector2(0, terrain.CellSize);
        // Measured over two cells, from one side of the point to the other. With cells of 4
        // metres, a rise of 8 metres to the east and none to the north gives 45 degrees.
        var rise = new Vector2(terrain.HeightAt(point + east) - terrain.HeightAt(point - east), terrain.HeightAt(point + north) - terrain.HeightAt(point - north));
        return MathF.Atan(rise.Length() / (2 * terrain.CellSize)) * Maths.ToDegrees;
    }

    void Apply(TextNode shape)
    {
        shape.AllowOnly("island", "noise", "hill", "flat", "dig", "road", "rim", "field");
        var (verb, text) = shape.Entries.ToArray() is [var only] ? only : throw shape.Error("One shape belongs here.");
        seed++;
        // Noise covers the whole ground and has no area, so it is dealt with before one is read.
        if (verb.Text == "noise")
        {
            AddNoise(text);
            return;
        }
        string[] ownWords = verb.Text switch
        {
            "island" => ["height", "beach", "seaFloor", "reef"],
            "field" => ["crop"],
            _ => ["height", "blend"],
        };
        text.AllowOnly([.. Area.Words, "color", .. ownWords]);
        var area = Area.Read(text);
        if (text["color"] is { } color) coats.Add((area, Recoloring.None.Of(color)));
        switch (verb.Text)
        {
            case "island": AddIsland(text, area); break;
            case "hill": AddHill(text, area); break;
            case "flat": AddFlat(text, area); break;
            case "dig": Dig(text, area); break;
            case "road": AddRoad(text, area); break;
            case "field": Fields.Add((area, text.Need("crop").Text)); break;
            default: AddRim(text, area); break;
        }
    }

    /// <summary>Land within a coast, behind a beach. Outside lies a shallow reef, if any, and then the sea floor.</summary>
    void AddIsland(TextNode text, Area coast)
    {
        const float usualHeight = 3, dropMetres = 30;
        var beach = text.Need("beach").Float();
        var seaFloor = text.Need("seaFloor").Float();
        var height = text["height"]?.Float() ?? usualHeight;
        text["reef"]?.AllowOnly([.. Area.Words, "depth"]);
        var reef = text["reef"] is { } flat ? Area.Read(flat) : null;
        // The depth is given as a positive number below 0. Without a reef the shallows equal the
        // sea floor, and the blend between them has no effect.
        var shallows = -text["reef"]?.Need("depth").Float() ?? seaFloor;
        // The old heights are not used, so an island replaces whatever earlier shapes made, over
        // the whole grid.
        Change((point, i) =>
        {
            var outside = coast.Distance(point);
            // With a beach of 10 metres this is 0 up to 5 metres inland, 0.5 at 15 and 1 from 25
            // on.
            inland[i] = Noise.Ease((-outside - beach / 2) / (2 * beach));
            if (outside < 0) return height * MathF.Min(1, -outside / beach);
            // Zero or less on the reef and up to half a beach from the shore, where the shallows
            // hold. From there the floor sinks to its full depth over 30 metres.
            var beyondReef = MathF.Min(reef?.Distance(point) ?? outside, outside - beach / 2);
            // The slope of the beach goes on under water until it meets the floor.
            return MathF.Max(-outside * height / beach, float.Lerp(shallows, seaFloor, Noise.Ease(beyondReef / dropMetres)));
        });
    }

    void AddNoise(TextNode text)
    {
        text.AllowOnly("size", "height");
        var noise = new Noise(seed, text.Need("size").Float());
        var height = text.Need("height").Float();
        // The noise runs from 0 to 1, so a positive height only raises the ground, by about half
        // of it on average.
        Change((point, i) => heights[i] + height * noise.At(point) * inland[i]);
    }

    /// <summary>Highest at its point or along its line, and gone at its rim.</summary>
    void AddHill(TextNode text, Area area)
    {
        var height = text.Need("height").Float();
        var slopeMetres = text["blend"]?.Float() ?? area.Radius;
        // The distance is negative inside, so the hill grows from the rim inwards and is full once
        // it is the blend's length from it.
        Change(area, 0, (point, i) => heights[i] + height * Noise.Ease(-area.Distance(point) / slopeMetres) * inland[i]);
    }

    /// <summary>Level at a height, or at the one that its middle has.</summary>
    void AddFlat(TextNode text, Area area)
    {
        // Read once before anything changes, so that the whole flat gets the same height.
        var height = text["height"]?.Float() ?? Snapshot().HeightAt(area.Box.Center);
        Blend(text, area, (_, _) => height);
        Flats.Add(area);
    }

    /// <summary>A river or basin: down to a height, where the ground is not lower already.</summary>
    void Dig(TextNode text, Area area)
    {
        var height = text.Need("height").Float();
        Blend(text, area, (_, old) => MathF.Min(old, height));
    }

    /// <summary>Level from side to side.</summary>
    void AddRoad(TextNode text, Area area)
    {
        // Heights are overwritten in parallel while the road is laid. Reading from a copy keeps
        // the result free of the order in which the rows run.
        var before = Snapshot();
        Blend(text, area, (point, _) => before.HeightAt(area.NearestOnLine(point)));
        Roads.Add(area);
    }

    /// <summary>Mountains all around an area, for a horizon.</summary>
    void AddRim(TextNode text, Area area)
    {
        var height = text.Need("height").Float();
        var blend = text.Need("blend").Float();
        var peaks = new Noise(seed, blend * 0.6f);
        // Nothing is added inside the area, and the full share is reached one blend beyond its
        // rim. There, noise of 0.5 adds about 0.7 of the height and noise of 1 adds twice the
        // height.
        Change((point, i) => heights[i] + height * Noise.Ease(area.Distance(point) / blend) * 2 * MathF.Pow(peaks.At(point), 1.5f));
    }

    /// <summary>
    /// Takes the wanted height in full within the area and eases back to the old ground over the
    /// blend outside it, two cells wide unless the text says otherwise.
    /// </summary>
    void Blend(TextNode text, Area area, Func<Vector2, float, float> wanted)
    {
        var blend = text["blend"]?.Float() ?? 2 * cellSize;
        // The blend is also the margin, since points outside the box are not visited and the ramp
        // would be cut off.
        Change(area, blend, (point, i) =>
        {
            var share = 1 - Noise.Ease(area.Distance(point) / blend);
            return share == 0 ? heights[i] : float.Lerp(heights[i], wanted(point, heights[i]), share);
        });
    }

    void Change(Func<Vector2, int, float> height) => Change(Vector2.Zero, new Vector2(cells), height);

    /// <summary>
    /// The box is turned from metres into grid units here. Rounding may add points just outside it,
    /// so the function must give back the old height where the area has no effect.
    /// </summary>
    void Change(Area area, float margin, Func<Vector2, int, float> height) =>
        Change((area.Box.Min - new Vector2(margin) - origin) / cellSize, (area.Box.Max + new Vector2(margin) - origin) / cellSize, height);

    /// <summary>From one corner of the grid to another.</summary>
    void Change(Vector2 first, Vector2 last, Func<Vector2, int, float> height) => Parallel.For(Math.Max(0, (int)first.Y), Math.Min(cells, (int)last.Y) + 1, z =>
    {
        // Both ends are held within the grid, so an area may reach beyond the terrain. The
        // function runs on several threads and may write only to its own index.
        for (var x = Math.Max(0, (int)first.X); x <= Math.Min(cells, last.X); x++)
        {
            var i = z * (cells + 1) + x;
            heights[i] = height(origin + new Vector2(x, z) * cellSize, i);
        }
    });

    /// <summary>
    /// The heights are copied, so later changes do not reach the snapshot.
    /// </summary>
    Terrain Snapshot() => new(origin, cellSize, cells, [.. heights]);
}
