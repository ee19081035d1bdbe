/*
 * Measures a capsule in the world from its saved height and axis; both setters call Change, so
 * that a running collider is placed anew at the next refresh.
 */
using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A rod with round ends.</summary>
public sealed class CapsuleCollider : RoundCollider
{
    /// <summary>With both round ends.</summary>
    [Saved]
    public float Height
    {
        get;
        set { field = value; Change(); }
    } = 2;

    [Saved]
    public EAxis Axis
    {
        get;
        set { field = value; Change(); }
    } = EAxis.Y;

    private protected override void Measure(out Vector3 center, out Vector3 toEnd, out float radius)
    {
        center = Transform.TransformPoint(Center);
        var scale = Vector3.Abs(Transform.WorldScale);
        var (axis, along, across) = Axis switch
        {
            EAxis.X => (Vector3.UnitX, scale.X, MathF.Max(scale.Y, scale.Z)),
            EAxis.Y => (Vector3.UnitY, scale.Y, MathF.Max(scale.X, scale.Z)),
            _ => (Vector3.UnitZ, scale.Z, MathF.Max(scale.X, scale.Y)),
        };
        radius = Radius * across;
        // Half the height less one round end: height 2, radius 0.5 and scale 1 give 0.5. A height
        // below the diameter gives 0, a sphere.
        toEnd = Transform.TransformDirection(axis) * MathF.Max(0, Height * along / 2 - radius);
    }
}
