using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A line through points. A place on it is a share of its length: 0 at the first point, 1 at its end.</summary>
public sealed class SplineCurve
{
    const int PiecesPerSpan = 12;
    /// <summary>A direction is taken over this stretch to either side, so that it turns evenly from piece to piece.</summary>
    const float TangentMetres = 0.75f;

    readonly Vector3[] corners;
    /// <summary>The way from the start to each corner.</summary>
    readonly float[] metres;

    /// <param name="isSmooth">It curves through the points; otherwise it runs straight from one to the next.</param>
    public SplineCurve(IReadOnlyList<Vector3> points, bool isClosed, bool isSmooth)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(points.Count, 2);
        IsClosed = isClosed;
        var pieces = isSmooth ? PiecesPerSpan : 1;
        corners = new Vector3[(isClosed ? points.Count : points.Count - 1) * pieces + 1];
        metres = new float[corners.Length];
        for (var i = 0; i < corners.Length; i++)
        {
            var span = i / pieces;
            corners[i] = CatmullRom(Point(span - 1), Point(span), Point(span + 1), Point(span + 2), (float)(i % pieces) / pieces);
            if (i > 0) metres[i] = metres[i - 1] + Vector3.Distance(corners[i - 1], corners[i]);
        }

        Vector3 Point(int index) => points[isClosed ? (index + points.Count) % points.Count : Math.Clamp(index, 0, points.Count - 1)];
    }

    public bool IsClosed { get; }

    public float Length => metres[^1];

    /// <summary>Beyond its ends a closed curve goes round, and an open one stays at the end.</summary>
    public Vector3 PointAt(float share)
    {
        var way = (IsClosed ? Maths.Repeat(share, 1) : Maths.Clamp01(share)) * Length;
        var found = Array.BinarySearch(metres, way);
        var end = Math.Clamp(found < 0 ? ~found : found, 1, metres.Length - 1);
        return Vector3.Lerp(corners[end - 1], corners[end], Maths.InverseLerp(metres[end - 1], metres[end], way));
    }

    public Vector3 TangentAt(float share) => Maths.Normalize(PointAt(share + TangentMetres / Length) - PointAt(share - TangentMetres / Length));

    /// <summary>The share at which the curve comes nearest to a point.</summary>
    public float Nearest(Vector3 point)
    {
        var (least, way) = (float.MaxValue, 0f);
        for (var i = 1; i < corners.Length; i++)
        {
            var piece = corners[i] - corners[i - 1];
            var part = Maths.Clamp01(Vector3.Dot(point - corners[i - 1], piece) / piece.LengthSquared());
            var squared = Vector3.DistanceSquared(point, corners[i - 1] + piece * part);
            if (!(squared < least)) continue;
            least = squared;
            way = float.Lerp(metres[i - 1], metres[i], part);
        }
        return way / Length;
    }

    static Vector3 CatmullRom(Vector3 before, Vector3 from, Vector3 to, Vector3 after, float t) =>
        from + 0.5f * t * (to - before + t * (2 * before - 5 * from + 4 * to - after + t * (3 * (from - to) + after - before)));
}
