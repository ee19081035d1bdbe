/*
 * Turns its object about the vertical axis on each frame callback, scaled by the frame's length.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Bench;

public sealed class Spinner : Component
{
    public float DegreesPerSecond = 90;

    protected override void OnFrame() => Transform.Rotate(Vector3.UnitY, DegreesPerSecond * Time.Delta);
}
