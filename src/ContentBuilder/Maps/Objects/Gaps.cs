using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>The spots of an area that are still farther than some metres from everything that stands.</summary>
sealed class Gaps
{
    /// <summary>One step of the distance is left for the ground between the spots.</summary>
    const int StepsWithin = 8, StepsClosed = StepsWithin - 1;

    readonly Vector2 origin;
    readonly float step;
    readonly int columns, rows;
    readonly bool[] isClosed;

    public Gaps(Rect area, float within)
    {
        origin = area.Min;
        step = within / StepsWithin;
        columns = (int)(area.Width / step) + 1;
        rows = (int)(area.Height / step) + 1;
        isClosed = new bool[columns * rows];
    }

    /// <summary>Something stands at a point.</summary>
    public void Close(Vector2 point)
    {
        var center = (point - origin) / step;
        for (var z = Math.Max(0, (int)center.Y - StepsClosed); z <= Math.Min(rows - 1, center.Y + StepsClosed); z++)
            for (var x = Math.Max(0, (int)center.X - StepsClosed); x <= Math.Min(columns - 1, center.X + StepsClosed); x++)
                isClosed[z * columns + x] |= Vector2.DistanceSquared(center, new Vector2(x, z)) <= StepsClosed * StepsClosed;
    }

    /// <summary>In any order, and without those that are closed meanwhile.</summary>
    public IEnumerable<Vector2> Open(Random random)
    {
        var spots = Enumerable.Range(0, isClosed.Length).ToArray();
        random.Shuffle(spots);
        return spots.Where(spot => !isClosed[spot]).Select(spot => origin + new Vector2(spot % columns, spot / columns) * step);
    }
}
