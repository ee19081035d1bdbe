/*
 * Moves its object round a fixed center at a steady pace and turns it to face that center each
 * frame.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Sample;

/// <summary>Circles a place and looks at it.</summary>
public sealed class CircleCamera : Component
{
    public Vector3 Center = new(0, 2, 0);
    public float Distance = 24;
    public float Height = 8;
    public float DegreesPerSecond = 6;
    public float StartAngle = 215;

    protected override void OnFrame()
    {
        var turn = Maths.Euler(0, StartAngle + (float)Time.Now * DegreesPerSecond, 0);
        // At 6 degrees a second a full circle takes 60 seconds of game time.
        Transform.Position = Center + Vector3.Transform(new Vector3(0, Height, -Distance), turn);
        Transform.LookAt(Center);
    }
}
