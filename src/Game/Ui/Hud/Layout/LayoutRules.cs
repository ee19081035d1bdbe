using System.Numerics;

namespace Tavrin.Ui;

/// <summary>The geometry of moving controls about. Points count from the lower left corner; all lengths of one call are of one unit.</summary>
public static class LayoutRules
{
    /// <summary>A control touches no edge.</summary>
    public static bool IsInside(Vector2 centre, Vector2 half, Vector2 screen) =>
        Vector2.GreaterThanAll(centre, half) && Vector2.LessThanAll(centre, screen - half);

    /// <summary>The shortest way that brings all of a control onto the screen.</summary>
    public static Vector2 WayInside(Vector2 centre, Vector2 half, Vector2 screen) => Vector2.Min(Vector2.Max(centre, half), screen - half) - centre;

    /// <summary>
    /// Where a control's centre goes, along one axis, when the canvas changes its shape. On its designed place it stays on that
    /// place, at an edge it stays at that edge, and in between it keeps its share of the way.
    /// </summary>
    public static float Refit(float centre, float half, (float Old, float New) designed, (float Old, float New) length)
    {
        if (centre <= designed.Old) return FromEdge(centre, designed.Old, designed.New);
        return length.New - FromEdge(length.Old - centre, length.Old - designed.Old, length.New - designed.New);

        float FromEdge(float distance, float oldDesigned, float newDesigned)
        {
            var margin = MathF.Min(half, MathF.Min(oldDesigned, newDesigned));
            return distance <= margin ? distance : margin + (distance - margin) * (newDesigned - margin) / (oldDesigned - margin);
        }
    }
}
