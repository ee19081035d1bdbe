using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>How a drag chooses one of a wheel's eight sectors. They count anticlockwise from the right.</summary>
/// <param name="Outer">How far the wheel's dot goes out, in canvas units.</param>
/// <param name="Inner">From how far out it chooses.</param>
/// <param name="Rate">Pixels of the drag for one unit of the dot.</param>
/// <param name="FirstEdgeDegrees">Where sector 0 begins.</param>
public readonly record struct WheelShape(float Outer, float Inner, float Rate, float FirstEdgeDegrees)
{
    public const int NoSector = -1, Sectors = 8;
    public const float SectorDegrees = 360f / Sectors;

    public static readonly WheelShape Marks = new(250, 220, 0.2f, 0), Phrases = new(170, 110, 0.25f, -SectorDegrees / 2);

    /// <param name="drag">Pixels from the wheel's centre. Exactly on an axis nothing is chosen.</param>
    public int SectorAt(Vector2 drag)
    {
        if (drag.X == 0 || drag.Y == 0 || drag.Length() <= Inner * Rate) return NoSector;
        var degrees = MathF.Atan2(drag.Y, drag.X) * Maths.ToDegrees;
        return (int)(Maths.WrapAngle(degrees - FirstEdgeDegrees) / SectorDegrees) % Sectors;
    }

    public Vector2 DotAt(Vector2 drag) => Maths.ClampLength(drag / Rate, Outer);
}
