using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Where safe circles are drawn, and how the current circle closes in on them. Points count from the map's centre.</summary>
public static class PoisonCircleRules
{
    /// <summary>A frame, while the safe circle sticks out of the current one.</summary>
    const float PullMetres = 1;

    /// <summary>The centre of a level's safe circle. The first level looks in a square, the later ones in a disc.</summary>
    public static Vector2 DrawCentre(PoisonCircleLevel level, int levelIndex, Vector2 centre, float radius)
    {
        if (level.FindPointRadius < 1) return PointOfRandom(centre, radius, level.CircleRadius);
        return levelIndex == 1
            ? GeometricUtils.PointOfRandomInRect(centre, level.FindPointRadius)
            : GeometricUtils.PointOfRandomInCircle(centre, level.FindPointRadius);
    }

    /// <summary>A centre around which the inner circle lies wholly in the outer one.</summary>
    public static Vector2 PointOfRandom(Vector2 point, float radius_outer, float radius_inner) =>
        GeometricUtils.PointOfRandomInCircle(point, radius_outer - radius_inner);

    /// <summary>The radius after a frame. It is the safe radius exactly once the time is up, and never less.</summary>
    /// <param name="secondsLeft">Before this frame.</param>
    public static float StepRadius(float radius, float safeRadius, float secondsLeft, float frameSeconds) =>
        secondsLeft <= frameSeconds ? safeRadius : MathF.Max(safeRadius, radius - (radius - safeRadius) / secondsLeft * frameSeconds);

    /// <summary>The centre after a frame. It arrives about a frame before the radius does.</summary>
    /// <param name="radius">After this frame.</param>
    /// <param name="secondsLeft">After this frame.</param>
    public static Vector2 StepCentre(Vector2 centre, float radius, Vector2 safeCentre, float safeRadius, float secondsLeft, float frameSeconds)
    {
        if (secondsLeft <= 0) return safeCentre;
        centre = Maths.MoveTowards(centre, safeCentre, Vector2.Distance(centre, safeCentre) / secondsLeft * frameSeconds);
        var sticksOut = safeRadius < radius && radius <= Vector2.Distance(centre, safeCentre) + safeRadius;
        return sticksOut ? Maths.MoveTowards(centre, safeCentre, PullMetres) : centre;
    }
}
