using System.Numerics;

namespace Tavrin.World;

/// <summary>The circles of a new level, for the map. A centre is (x, z, 0), counted from the map's centre.</summary>
public sealed class MapUpdateSafeModel
{
    public Vector3 innerPos;
    public Vector3 outerPos;
    /// <summary>Seconds until the circle shrinks.</summary>
    public int safeTime;
    /// <summary>Seconds that are left of the shrinking.</summary>
    public float circleMoveTime;
    public float circleMoveTotalTime;
    public float innerRadius;
    public float outerRadius;
}
