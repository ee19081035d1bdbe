using System.Numerics;

namespace Tavrin.World;

/// <summary>A place to appear at, and how often it has served.</summary>
public sealed class BornPoint(Vector3 position, Vector3 eulerAngles)
{
    public (Vector3 Position, Vector3 EulerAngles) Point { get; } = (position, eulerAngles);
    public int UseCount { get; set; }
}
