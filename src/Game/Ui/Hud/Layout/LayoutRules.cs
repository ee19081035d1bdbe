using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The geometry of moving controls about. Points count from the lower left corner; all lengths of one call are of one unit.</summary>
public static class LayoutRules
{
    /// <summary>A control touches no edge.</summary>
    public static bool IsInside(Vector2 centre, Vector2 half, Vector2 screen) =>
        Vector2.GreaterThanAll(centre, half) && Vector2.LessThanAll(centre, screen - half);

    /// <summary>The shortest way that brings all of a control onto the screen.</summary>
    public static Vector2 WayInside(Vector2 centre, Vector2 half, Vector2 screen) => Vector2.Min(Vector2.Max(centre, half), screen - half) - centre;

    /// <summary>The centre nearest to the wanted one where a box lies on the screen and on none of the taken places; the wanted one, on the screen, if there is no room at all.</summary>
    public static Vector2 NearestFree(Vector2 wanted, Vector2 half, List<Rect> taken, Vector2 screen)
    {
        const float Touching = 0.1f;
        var start = wanted + WayInside(wanted, half, screen);
        var (best, bestDistance) = (start, float.PositiveInfinity);
        // The nearest free place is straight beside a taken one, or in the corner between two.
        for (var i = -1; i < 2 * taken.Count; i++)
        {
            var x = i < 0 ? start.X : i % 2 == 0 ? taken[i / 2].Min.X - half.X : taken[i / 2].Max.X + half.X;
            for (var j = -1; j < 2 * taken.Count; j++)
            {
                var y = j < 0 ? start.Y : j % 2 == 0 ? taken[j / 2].Min.Y - half.Y : taken[j / 2].Max.Y + half.Y;
                var centre = new Vector2(x, y);
                var distance = Vector2.DistanceSquared(centre, wanted);
                if (distance < bestDistance && IsFree(centre)) (best, bestDistance) = (centre, distance);
            }
        }
        return best;

        bool IsFree(Vector2 centre)
        {
            if (WayInside(centre, half, screen).LengthSquared() > Touching) return false;
            foreach (var place in taken)
            {
                if (Vector2.LessThanAll(Vector2.Abs(centre - place.Center), half + place.Size / 2 - new Vector2(Touching))) return false;
            }
            return true;
        }
    }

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
