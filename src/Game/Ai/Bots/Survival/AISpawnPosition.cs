using System.Numerics;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Ai;

/// <summary>The places of a map at which bots may appear. Distances are counted in whole cells, so a ring is a square.</summary>
public sealed class AISpawnPosition : Component
{
    /// <summary>The side of a cell, in metres.</summary>
    public const float RESOLUTION = 5;

    static readonly List<AISpawnPosition> list = [];

    public List<Vector3> m_AllPoints = [];

    readonly Grid2D<Vector3> m_Grid = new();

    static AISpawnPosition() => Statics.OnReset(list.Clear);

    public int Count => m_AllPoints.Count;

    public Vector3 this[int index] => m_AllPoints[index];

    /// <summary>Adds the points of all loaded maps that lie between two distances from a place.</summary>
    public static void GetPoints(Vector3 point, float min, float max, List<Vector3> result)
    {
        foreach (var points in list) points.GetRange(point, min, max, result);
    }

    public void Regrid()
    {
        m_Grid.Clear();
        foreach (var point in m_AllPoints) m_Grid.Add(CellOf(point), point);
    }

    public void AddPoint(Vector3 point)
    {
        m_AllPoints.Add(point);
        m_Grid.Add(CellOf(point), point);
    }

    public void Clear()
    {
        m_AllPoints.Clear();
        m_Grid.Clear();
    }

    /// <summary>Adds the points that lie between two distances from a place, both included.</summary>
    public void GetRange(Vector3 point, float min, float max, List<Vector3> result)
    {
        var centre = CellOf(point);
        var first = Math.Max(0, (int)MathF.Round(min / RESOLUTION));
        var last = (int)MathF.Round(max / RESOLUTION);
        for (var x = -last; x <= last; x++)
            for (var z = -last; z <= last; z++)
                if (Math.Max(Math.Abs(x), Math.Abs(z)) >= first) m_Grid.GetAt(centre + new GridCell(x, z), result);
    }

    /// <summary>A point of the nearest ring of cells that has one. False when there are no points.</summary>
    public bool GetClosestPoint(Vector3 point, out Vector3 pos)
    {
        var centre = CellOf(point);
        pos = Count == 0 ? Vector3.Zero : m_AllPoints.MinBy(Ring);
        return Count > 0;

        int Ring(Vector3 other) => Math.Max(Math.Abs(CellOf(other).x - centre.x), Math.Abs(CellOf(other).y - centre.y));
    }

    protected override void OnCreated()
    {
        Regrid();
        list.Add(this);
    }

    protected override void OnDestroyed() => list.Remove(this);

    GridCell CellOf(Vector3 point) => m_Grid.ProjectToGrid(point, RESOLUTION);
}
