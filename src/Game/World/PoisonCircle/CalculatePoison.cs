using System.Numerics;

namespace Tavrin.World;

/// <summary>Geometry for the map's hint of how near the poison is.</summary>
public static class CalculatePoison
{
    /// <summary>
    /// Where the line through the small circle's centre and the person crosses the big circle, on the side nearer to
    /// the person. A line that misses gives its point nearest to the big circle. <paramref name="radius2"/> is not used.
    /// </summary>
    public static Vector2 CalIntersectIbLineAndCircle(Vector2 bigCicle, float radius1, Vector2 littleCircle, float radius2, Vector2 person)
    {
        var along = person == littleCircle ? Vector2.UnitX : Vector2.Normalize(person - littleCircle);
        var toMiddle = Vector2.Dot(bigCicle - person, along);
        var middle = person + along * toMiddle;
        var halfChord = MathF.Sqrt(MathF.Max(0, radius1 * radius1 - Vector2.DistanceSquared(middle, bigCicle)));
        return middle + along * (toMiddle > 0 ? -halfChord : halfChord);
    }
}
