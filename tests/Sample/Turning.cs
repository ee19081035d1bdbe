using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Sample;

/// <summary>Turns its object about its own upright axis.</summary>
public sealed class Turning : Component
{
    public float DegreesPerSecond = 40;

    protected override void OnFrame() => Transform.Rotate(Vector3.UnitY, DegreesPerSecond * Time.Delta);
}
