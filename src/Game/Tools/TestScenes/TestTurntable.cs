using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Tools;

/// <summary>Turns its object about the upright axis, so that a test scene has something that moves.</summary>
public sealed class TestTurntable : Component
{
    public float DegreesPerSecond = 30;

    protected override void OnFrame() => Transform.Rotate(Vector3.UnitY, DegreesPerSecond * Time.Delta);
}
