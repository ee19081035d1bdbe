using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Spreads those who appear evenly over a few places.</summary>
public sealed class BornPoints
{
    public List<BornPoint> Points { get; } = [];

    /// <summary>One of the least used points: any, or the first. Null when there are none.</summary>
    /// <param name="isTaken">Whether somebody stands at a place. Such a point serves only when all are taken.</param>
    public (Vector3 Position, Vector3 EulerAngles)? GetPoint(bool isRandom, Predicate<Vector3> isTaken)
    {
        if (Points.Count == 0) return null;
        var free = Points.FindAll(point => !isTaken(point.Point.Position));
        if (free.Count == 0) free = Points;
        var least = free.Min(static point => point.UseCount);
        var candidates = free.FindAll(point => point.UseCount == least);
        var chosen = candidates[isRandom ? Randoms.Range(0, candidates.Count) : 0];
        chosen.UseCount++;
        return chosen.Point;
    }
}
