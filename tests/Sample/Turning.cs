using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Sample;

/// <summary>Turns its object about the upright axis.</summary>
public sealed class Turning : Component
{
    public float DegreesPerSecond = 40;

    protected override void OnFrame() => Transform.LocalRotation = Maths.AngleAxis(DegreesPerSecond * Time.Delta, Vector3.UnitY) * Transform.LocalRotation;
}
