using System.Numerics;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>
/// One verb that places many things: which of its 'use' stands where. The places come one by one, so that each keeps
/// clear of those that were taken before.
/// </summary>
sealed class Spreading(TextNode text, Layout layout, Kit kit)
{
    public static readonly string[] Verbs = ["scatter", "fill", "row", "grid"];

    const int TriesEach = 40;

    readonly Random random = new(layout.NextSeed());
    readonly TextNode[] choices = text.Need("use").OneOrMore();

    public IEnumerable<(TextNode Entry, Pose Pose)> By(string verb) => verb switch
    {
        "scatter" => Scatter(),
        "fill" => Fill(),
        "row" => Row(),
        _ => Grid(),
    };

    /// <summary>So many, anywhere that the rule allows; with 'clumps', in patches of that size.</summary>
    public IEnumerable<(TextNode Entry, Pose Pose)> Scatter()
    {
        var (box, isFree) = ReadRule("count", "clumps");
        var clumps = text["clumps"] is { } size ? new Noise(random.Next(), size.Float()) : default(Noise?);
        var count = text.Need("count").Int();
        for (var (placed, tries) = (0, 0); placed < count; tries++)
        {
            if (tries > TriesEach * (count + TriesEach)) throw text.Error($"There is room for only {placed} of these.");
            var point = box.Min + new Vector2(random.NextSingle(), random.NextSingle()) * box.Size;
            if (clumps?.At(point) < float.Lerp(0.42f, 0.68f, random.NextSingle())) continue;
            var (entry, pose) = Draw(point);
            if (!isFree(entry, pose)) continue;
            placed++;
            yield return (entry, pose);
        }
    }

    /// <summary>One in every gap, until no allowed ground is farther than 'within' from cover, or from a piece with a point named in 'of'.</summary>
    IEnumerable<(TextNode Entry, Pose Pose)> Fill()
    {
        var (box, isFree) = ReadRule("within", "of");
        var pointName = text["of"]?.Text;
        var step = text.Need("within").Float() / 8;
        var reach = step * 7;
        var columns = (int)(box.Width / step) + 1;
        var spots = Enumerable.Range(0, columns * ((int)(box.Height / step) + 1)).ToArray();
        random.Shuffle(spots);
        foreach (var spot in spots)
        {
            var point = box.Min + new Vector2(spot % columns, spot / columns) * step;
            if (layout.Near(point, reach).Any(Serves)) continue;
            var (entry, pose) = Draw(point);
            if (isFree(entry, pose)) yield return (entry, pose);
        }

        bool Serves(Placed other) => pointName == null ? other.Piece.Solids.Count > 0 : other.Piece.Points.Exists(point => point.Name == pointName);
    }

    /// <summary>End to end along straight lines, each with its x along the line and stretched to fit.</summary>
    IEnumerable<(TextNode Entry, Pose Pose)> Row()
    {
        text.AllowOnly("use", "through", "every");
        var every = text.Need("every").Float();
        var corners = Area.Points(text.Need("through"));
        foreach (var (first, last) in corners.Zip(corners.Skip(1)))
        {
            var count = Math.Max(1, (int)MathF.Round(Vector2.Distance(first, last) / every));
            for (var i = 0; i < count; i++)
            {
                var from = layout.OnGround(Vector2.Lerp(first, last, i / (float)count));
                var way = layout.OnGround(Vector2.Lerp(first, last, (i + 1f) / count)) - from;
                var forward = Vector3.Cross(way, Vector3.UnitY);
                yield return (Choose(), new Pose(from + way / 2, Maths.LookRotation(forward, Vector3.Cross(forward, way)), new Vector3(way.Length() / every, 1, 1)));
            }
        }
    }

    /// <summary>Columns and rows from a corner: on the ground, or at a 'height'.</summary>
    IEnumerable<(TextNode Entry, Pose Pose)> Grid()
    {
        text.AllowOnly("use", "from", "count", "step", "height");
        var count = text.Need("count").Vector2();
        for (var i = 0; i < count.X * count.Y; i++)
        {
            var position = layout.OnGround(text.Need("from").Vector2() + new Vector2(i % (int)count.X, i / (int)count.X) * text.Need("step").Vector2());
            yield return (Choose(), new Pose(position with { Y = text["height"]?.Float() ?? position.Y }, Quaternion.Identity, Vector3.One));
        }
    }

    /// <summary>Where things may go at all, and whether one may stand at a place: on allowed ground, and off what it is to keep 'clear' of.</summary>
    (Rect Box, Func<TextNode, Pose, bool> IsFree) ReadRule(params ReadOnlySpan<string> ownWords)
    {
        text.AllowOnly([.. GroundFilter.Words, "use", "clear", "scale", "wet", .. ownWords]);
        var filter = new GroundFilter(text, layout.Terrain);
        var clear = text["clear"]?.Items.SelectMany(ReadClear).ToArray() ?? [];
        var mayBeWet = text["wet"]?.Bool() == true;
        var radii = choices.ToDictionary(static entry => entry, entry => Kit.IsPiece(entry) ? kit.Read(entry).Radius : 1);
        return (filter.Area?.Box ?? layout.Bounds, IsFree);

        bool IsFree(TextNode entry, Pose pose)
        {
            var point = pose.Position.OnGround();
            var radius = radii[entry] * pose.Scale.X;
            return filter.Holds(point) && (mayBeWet || pose.Position.Y > layout.WaterLevelAt(point))
                && !Array.Exists(clear, area => area.IsNear(point, radius)) && !layout.Near(point, radius).Any(other => Stands(other, pose.Position.Y));
        }

        // Clouds and balloons are in nobody's way.
        static bool Stands(Placed other, float ground) => other.Place.M42 < ground + 20;
    }

    List<Area> ReadClear(TextNode what) => !what.IsText ? [Area.Read(what)] : what.Text switch
    {
        "flats" => layout.Landscape.Flats,
        "roads" => layout.Landscape.Roads,
        _ => throw what.Error("One keeps clear of flats, roads or an area."),
    };

    TextNode Choose() => choices[random.Next(choices.Length)];

    (TextNode Entry, Pose Pose) Draw(Vector2 point)
    {
        var sizes = text["scale"]?.Vector2() ?? Vector2.One;
        var turn = Maths.Euler(0, random.NextSingle() * 360, 0);
        return (Choose(), new Pose(layout.OnGround(point), turn, new Vector3(float.Lerp(sizes.X, sizes.Y, random.NextSingle()))));
    }
}
