using System.Numerics;

namespace Tavrin.World;

/// <summary>A straight way from one edge of the map to another, through the circle in which one may jump.</summary>
public static class AirshipRoute
{
    const float RadiusOfHalfMap = 0.9f;
    const int MostTries = 1000;

    public static readonly Vector2 Centre = new(IslandSize.Middle);

    public static float Radius(int mapSize) => RadiusOfHalfMap * (mapSize / 2);

    /// <summary>
    /// The start, the way into the circle, the way out of it, and the end. Where no end gives the least chord, the longest
    /// that was found serves; where none meets the circle, there is no route.
    /// </summary>
    /// <param name="drawOnEdge">Gives a random point on the map's edge.</param>
    public static Vector3[] Draw(int mapSize, float altitude, float leastChordPercent, Func<Vector2> drawOnEdge)
    {
        var radius = Radius(mapSize);
        var leastChord = 2 * radius * leastChordPercent / 100;
        var start = drawOnEdge();
        var longest = 0f;
        Vector2[] route = [];
        for (var tries = 0; tries < MostTries && (route.Length == 0 || longest < leastChord); tries++)
        {
            var end = drawOnEdge();
            if (!Cross(start, end, radius, out var near, out var far) || Vector2.Distance(near, far) <= longest) continue;
            longest = Vector2.Distance(near, far);
            route = [start, near, far, end];
        }
        return Array.ConvertAll(route, point => new Vector3(point.X, altitude, point.Y));
    }

    /// <summary>Where the line through two points meets the circle. A line that runs due north counts as a miss.</summary>
    static bool Cross(Vector2 start, Vector2 end, float radius, out Vector2 near, out Vector2 far)
    {
        near = far = default;
        if (start.X == end.X) return false;
        var direction = Vector2.Normalize(end - start);
        var middle = start + direction * Vector2.Dot(Centre - start, direction);
        var halfChordSquared = radius * radius - Vector2.DistanceSquared(middle, Centre);
        if (halfChordSquared <= 0) return false;
        near = middle - direction * MathF.Sqrt(halfChordSquared);
        far = middle + direction * MathF.Sqrt(halfChordSquared);
        if (Vector2.DistanceSquared(start, far) < Vector2.DistanceSquared(start, near)) (near, far) = (far, near);
        return true;
    }
}
