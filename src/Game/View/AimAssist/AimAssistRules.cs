using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.View;

/// <summary>The turns that would bring a view on to a target, in degrees.</summary>
public static class AimAssistRules
{
    /// <summary>Positive to the right.</summary>
    public static float YawTo(Vector3 eye, Vector3 forward, Vector3 point) =>
        Maths.SignedAngle(forward with { Y = 0 }, (point - eye) with { Y = 0 }, Vector3.UnitY);

    /// <summary>Down to the top of a body or up to its low point, where the view is nearer to that than to the middle; else 0.</summary>
    public static float PitchTo(Vector3 eye, Vector3 forward, Vector3 low, Vector3 middle, Vector3 top)
    {
        var view = Maths.ProjectOnPlane(forward, Vector3.Cross(top - low, top - eye));
        var toMiddle = Maths.Angle(middle - eye, view);
        var toTop = Maths.Angle(top - eye, view);
        if (toMiddle > toTop) return toTop;
        var toLow = Maths.Angle(low - eye, view);
        return toMiddle > toLow ? -toLow : 0;
    }
}
