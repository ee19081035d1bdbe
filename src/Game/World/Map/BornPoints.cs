using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Spreads those who appear evenly over a few places.</summary>
public sealed class BornPoints
{
    public List<BornPoint> Points { get; } = [];

    /// <summary>One of the least used points: any, or the first. Null when there are none.</summary>
    public (Vector3 Position, Vector3 EulerAngles)? GetPoint(bool isRandom)
    {
        if (Points.Count == 0) return null;
        var least = Points.Min(static point => point.UseCount);
        var candidates = Points.FindAll(point => point.UseCount == least);
        var chosen = candidates[isRandom ? Randoms.Range(0, candidates.Count) : 0];
        chosen.UseCount++;
        return chosen.Point;
    }
}
