using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A ball. Under an uneven scale the largest one counts.</summary>
public sealed class SphereCollider : RoundCollider
{
    private protected override void Measure(out Vector3 center, out Vector3 toEnd, out float radius)
    {
        center = Transform.TransformPoint(Center);
        toEnd = Vector3.Zero;
        var scale = Vector3.Abs(Transform.WorldScale);
        radius = Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
    }
}
