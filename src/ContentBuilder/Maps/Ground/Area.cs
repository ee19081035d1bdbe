/*
 * Describes an area as a line of points with a radius around it, so that one distance function
 * serves all shapes. Find picks the shape from the words of a text and turns it into such a line:
 * a disc is one point given twice, and a rectangle or coast is a closed line whose inside counts
 * as well. Distance combines the nearest point of the line, the test for the inside and the
 * radius. Contains and IsNear ask the bounding box first, which is cheaper. An area does not
 * change once made.
 */
using System.Numerics;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>A part of the ground: a disc, a rectangle, a strip along a line, or what a line encloses. Points are (x, z).</summary>
sealed class Area
{
    public static readonly string[] Words = ["at", "radius", "sides", "yaw", "rect", "through", "width", "coast"];

    readonly Vector2[] line;
    readonly bool isClosed;
    readonly Vector2 min, max;

    Area(Vector2[] line, float radius, bool isClosed)
    {
        this.line = line;
        this.isClosed = isClosed;
        Radius = radius;
        // The box includes the radius, so MayBeNear need not add it.
        min = line.Aggregate(Vector2.Min) - new Vector2(radius);
        max = line.Aggregate(Vector2.Max) + new Vector2(radius);
    }

    /// <summary>How far it reaches from its point or line.</summary>
    public float Radius { get; }

    public Rect Box => new(min, max - min);

    /// <summary>Its point or line; a closed one ends where it began.</summary>
    public IReadOnlyList<Vector2> Line => line;

    /// <summary>Null when the text names none.</summary>
    public static Area? Find(TextNode text)
    {
        // This must come before the test for 'at', which a turned rectangle has too; otherwise it
        // would be read as a disc and fail for want of a radius.
        if (text["sides"] is { } sides) return Turned(text.Need("at").Vector2(), sides.Vector2() / 2, text["yaw"]?.Float() ?? 0);
        // The point is doubled because NearestOnLine walks over pairs of points.
        if (text["at"] is { } at) return new Area([at.Vector2(), at.Vector2()], text.Need("radius").Float(), isClosed: false);
        if (text["through"] is { } through) return new Area(Rounded(Points(through), isClosed: false), text.Need("width").Float() / 2, isClosed: false);
        if (text["coast"] is { } coast) return new Area(Rounded(Points(coast), isClosed: true), 0, isClosed: true);
        if (text["rect"] is not { } corners) return null;
        var rect = ReadRect(corners);
        // With a radius the rectangle grows by that much on all sides, and its corners become
        // round.
        return new Area([rect.Min, new(rect.Max.X, rect.Y), rect.Max, new(rect.X, rect.Max.Y), rect.Min], text["radius"]?.Float() ?? 0, isClosed: true);
    }

    public static Area Read(TextNode text) =>
        Find(text) ?? throw text.Error("An area belongs here: 'at' with 'radius' or 'sides', 'rect', 'through' with 'width', or 'coast'.");

    /// <summary>[west, south, east, north].</summary>
    public static Rect ReadRect(TextNode text) =>
        text.Floats(4) is [var west, var south, var east, var north] && east > west && north > south
            ? new Rect(west, south, east - west, north - south)
            : throw text.Error("A rectangle is [west, south, east, north].");

    public static Vector2[] Points(TextNode list) =>
        list.Items.Select(static point => point.Vector2()).ToArray() is { Length: >= 2 } points ? points : throw list.Error("A line has two points or more.");

    public Area Moved(Vector2 by) => new(Array.ConvertAll(line, point => point + by), Radius, isClosed);

    /// <summary>
    /// The rim itself belongs to the area, since a distance of 0 passes.
    /// </summary>
    public bool Contains(Vector2 point) => IsNear(point, 0);

    public bool IsNear(Vector2 point, float metres) => MayBeNear(point, metres) && Distance(point) <= metres;

    /// <summary>A quick answer: false is certain, true is not.</summary>
    public bool MayBeNear(Vector2 point, float metres) =>
        point.X >= min.X - metres && point.X <= max.X + metres && point.Y >= min.Y - metres && point.Y <= max.Y + metres;

    /// <summary>To its rim; negative inside.</summary>
    public float Distance(Vector2 point)
    {
        var away = Vector2.Distance(point, NearestOnLine(point));
        // For a strip 6 metres wide the radius is 3: a point 2 metres from the line has -1, one 5
        // metres away has 2. Inside a closed line the way to the line is negative before the
        // radius is taken off.
        return (isClosed && Encloses(point) ? -away : away) - Radius;
    }

    public Vector2 NearestOnLine(Vector2 point)
    {
        var nearest = line[0];
        var best = float.MaxValue;
        for (var i = 1; i < line.Length; i++)
        {
            var way = line[i] - line[i - 1];
            // The clamp keeps the candidate between the two ends. The lower bound on the length
            // avoids a division by zero where both ends are the same point, as in a disc.
            var candidate = line[i - 1] + way * Maths.Clamp01(Vector2.Dot(point - line[i - 1], way) / MathF.Max(1e-6f, way.LengthSquared()));
            var squared = Vector2.DistanceSquared(point, candidate);
            if (squared >= best) continue;
            best = squared;
            nearest = candidate;
        }
        return nearest;
    }

    /// <summary>
    /// Counts the sides that a ray towards greater x crosses; an odd number means inside. Relies on
    /// the last point repeating the first.
    /// </summary>
    bool Encloses(Vector2 point)
    {
        var isInside = false;
        for (var i = 1; i < line.Length; i++)
        {
            var (from, to) = (line[i - 1], line[i]);
            // A side counts only if exactly one end lies at or below the point's y. So a corner
            // shared by two sides is not counted wrongly, and a level side, which would divide by
            // zero, is passed over.
            if (from.Y <= point.Y != to.Y <= point.Y && point.X < from.X + (to.X - from.X) * (point.Y - from.Y) / (to.Y - from.Y)) isInside = !isInside;
        }
        return isInside;
    }

    /// <summary>
    /// The yaw is in degrees, and its sign is turned: with 90, a corner at (0, 1) from the centre
    /// goes to (1, 0).
    /// </summary>
    static Area Turned(Vector2 center, Vector2 half, float yaw)
    {
        var turn = Matrix3x2.CreateRotation(-yaw / Maths.ToDegrees);
        Vector2[] corners = [-half, new(half.X, -half.Y), half, new(-half.X, half.Y), -half];
        return new Area(Array.ConvertAll(corners, corner => center + Vector2.Transform(corner, turn)), 0, isClosed: true);
    }

    /// <summary>Cuts the corners twice. An open line keeps its ends.</summary>
    static Vector2[] Rounded(Vector2[] points, bool isClosed)
    {
        for (var round = 0; round < 2; round++)
        {
            // Each side gives the points at a quarter and three quarters of its length. A closed
            // line also has the side from its last point back to its first.
            var cut = points.Zip(isClosed ? [.. points[1..], points[0]] : points[1..])
                .SelectMany(static side => new[] { Vector2.Lerp(side.First, side.Second, 0.25f), Vector2.Lerp(side.First, side.Second, 0.75f) }).ToArray();
            // Three points of an open line become four and then six, while a line of two points
            // stays as it is. Four points of a coast become 16, and the first is repeated at the
            // end.
            points = isClosed ? cut : [points[0], .. cut[1..^1], points[^1]];
        }
        return isClosed ? [.. points, points[0]] : points;
    }
}
