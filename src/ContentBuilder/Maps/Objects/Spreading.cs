using System.Numerics;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>
/// One verb that places many things: which of its 'use' stands where. The places come one by one, so that each keeps
/// clear of those that were taken before.
/// </summary>
/// <param name="origin">Where the points of the text are counted from.</param>
sealed class Spreading(TextNode text, Layout layout, Kit kit, Vector2 origin = default)
{
    public static readonly string[] Verbs = ["scatter", "fill", "row", "grid", "sow"];

    const int TriesEach = 1000;

    readonly Random random = new(layout.NextSeed());
    readonly Vector2 sizes = text["scale"]?.Vector2() ?? Vector2.One;
    readonly bool tilts = text["tilt"]?.Bool() == true;
    readonly bool facesUphill = text["uphill"]?.Bool() == true;
    readonly TextNode[] choices = text.Need("use").OneOrMore();

    public IEnumerable<(TextNode Entry, Pose Pose)> By(string verb) => verb switch
    {
        "scatter" => Scatter(),
        "fill" => Fill(),
        "row" => Row(),
        "sow" => Sow(),
        _ => Grid(),
    };

    /// <summary>So many, anywhere that the rule allows; with 'clumps', in patches of that size.</summary>
    IEnumerable<(TextNode Entry, Pose Pose)> Scatter()
    {
        var rule = ReadRule("count", "clumps");
        var clumps = text["clumps"] is { } size ? new Noise(random.Next(), size.Float()) : default(Noise?);
        var count = text.Need("count").Int();
        for (var (placed, tries) = (0, 0); placed < count; tries++)
        {
            if (tries > TriesEach * (count + 8)) throw text.Error($"There is room for only {placed} of these.");
            var point = rule.Box.Min + new Vector2(random.NextSingle(), random.NextSingle()) * rule.Box.Size;
            if (clumps?.At(point) < float.Lerp(0.42f, 0.68f, random.NextSingle())) continue;
            var (entry, pose) = Draw(point);
            if (!rule.Holds(point) || !rule.HasRoom(entry, pose)) continue;
            placed++;
            yield return (entry, pose);
        }
    }

    /// <summary>One in every gap, until no allowed ground is farther than 'within' from cover, or from a piece with a point named in 'of'.</summary>
    IEnumerable<(TextNode Entry, Pose Pose)> Fill()
    {
        var rule = ReadRule("within", "of");
        var pointName = text["of"]?.Text;
        var gaps = new Gaps(rule.Box, text.Need("within").Float());
        foreach (var placed in layout.Pieces.Where(Serves)) gaps.Close(placed.Center);
        foreach (var point in gaps.Open(random).Where(rule.Holds))
        {
            var (entry, pose) = Draw(point);
            if (!rule.HasRoom(entry, pose)) continue;
            gaps.Close(point);
            yield return (entry, pose);
        }

        bool Serves(Placed other) => pointName == null ? other.Piece.GivesCover : other.Piece.Points.Exists(point => point.Name == pointName);
    }

    /// <summary>End to end along straight lines, or around the fields of a crop, with gaps at their corners and in the middle of each side.</summary>
    IEnumerable<(TextNode Entry, Pose Pose)> Row()
    {
        text.AllowOnly("use", "through", "around", "every");
        if (text["around"] is not { } crop) return Sides([.. Area.Points(text.Need("through")).Select(point => point + origin)]).SelectMany(Along);
        return FieldsOf(crop).SelectMany(field => Sides(field.Line)).Select(side => Along(side).ToList())
            .SelectMany(static side => side.Where((_, i) => i > 0 && i != side.Count / 2 && i < side.Count - 1));

        static IEnumerable<(Vector2, Vector2)> Sides(IReadOnlyList<Vector2> corners) => corners.Zip(corners.Skip(1));
    }

    /// <summary>Each with its x along the line and stretched to fit.</summary>
    IEnumerable<(TextNode Entry, Pose Pose)> Along((Vector2 First, Vector2 Last) line)
    {
        var every = text.Need("every").Float();
        var count = Math.Max(1, (int)MathF.Round(Vector2.Distance(line.First, line.Last) / every));
        for (var i = 0; i < count; i++)
        {
            var from = layout.OnGround(Vector2.Lerp(line.First, line.Last, i / (float)count));
            var way = layout.OnGround(Vector2.Lerp(line.First, line.Last, (i + 1f) / count)) - from;
            var forward = Vector3.Cross(way, Vector3.UnitY);
            yield return (Choose(), new Pose(from + way / 2, Maths.LookRotation(forward, Vector3.Cross(forward, way)), new Vector3(way.Length() / every, 1, 1)));
        }
    }

    /// <summary>In rows, all over the fields of a crop.</summary>
    IEnumerable<(TextNode Entry, Pose Pose)> Sow()
    {
        text.AllowOnly("use", "crop", "every");
        var every = text.Need("every").Float();
        foreach (var corners in FieldsOf(text.Need("crop")).Select(static field => field.Line))
        {
            var across = corners[1] - corners[0];
            var along = corners[3] - corners[0];
            var turn = Maths.LookRotation(new Vector3(along.X, 0, along.Y), Vector3.UnitY);
            var columns = (int)(across.Length() / every);
            var rows = (int)(along.Length() / every);
            for (var i = 0; i < columns * rows; i++)
            {
                var point = corners[0] + across * (i % columns + 0.5f) / columns + along * (i / columns + 0.5f) / rows;
                if (!layout.Near(point, every / 2).Any(static other => other.Kind != null || other.Radius > 1))
                    yield return (Choose(), new Pose(layout.OnGround(point), turn, Vector3.One));
            }
        }
    }

    List<Area> FieldsOf(TextNode crop) => layout.Landscape.Fields.Where(field => field.Crop == crop.Text).Select(static field => field.Area).ToList() is { Count: > 0 } fields
        ? fields
        : throw crop.Error($"No field bears '{crop.Text}'.");

    /// <summary>Columns and rows from a corner: on the ground, or at a 'height'.</summary>
    IEnumerable<(TextNode Entry, Pose Pose)> Grid()
    {
        text.AllowOnly("use", "from", "count", "step", "height");
        var count = text.Need("count").Vector2();
        for (var i = 0; i < count.X * count.Y; i++)
        {
            var position = layout.OnGround(origin + text.Need("from").Vector2() + new Vector2(i % (int)count.X, i / (int)count.X) * text.Need("step").Vector2());
            yield return (Choose(), new Pose(position with { Y = text["height"]?.Float() ?? position.Y }, Quaternion.Identity, Vector3.One));
        }
    }

    PlacingRule ReadRule(params ReadOnlySpan<string> ownWords)
    {
        text.AllowOnly([.. PlacingRule.Words, "use", "scale", "tilt", "uphill", .. ownWords]);
        return new PlacingRule(text, layout, kit, origin);
    }

    TextNode Choose() => choices[random.Next(choices.Length)];

    (TextNode Entry, Pose Pose) Draw(Vector2 point)
    {
        var turn = Maths.Euler(0, random.NextSingle() * 360, 0);
        var entry = Choose();
        var pose = new Pose(layout.OnGround(point), turn, new Vector3(float.Lerp(sizes.X, sizes.Y, random.NextSingle())));
        return (entry, tilts ? layout.OnSlope(pose) : facesUphill ? layout.FacingUphill(pose) : pose);
    }
}
