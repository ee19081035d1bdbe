using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A path through its object's children, in their order. They are read once.</summary>
public sealed class Spline : Component
{
    public bool IsClosed;
    /// <summary>Off, it runs straight from child to child.</summary>
    public bool IsSmooth = true;

    /// <summary>In the object's own space.</summary>
    public SplineCurve Curve => field ??= new SplineCurve([.. Transform.Children.Select(static child => child.LocalPosition)], IsClosed, IsSmooth);

    /// <summary>This and the next two are in the world's space.</summary>
    public Vector3 PointAt(float share) => Transform.TransformPoint(Curve.PointAt(share));

    public Vector3 TangentAt(float share) => Transform.TransformDirection(Curve.TangentAt(share));

    public float Nearest(Vector3 point) => Curve.Nearest(Transform.InverseTransformPoint(point));
}
