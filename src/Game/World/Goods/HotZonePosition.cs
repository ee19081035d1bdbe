using System.Numerics;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>A circle on the map with better loot.</summary>
[WireFormat(typeof(HotZonePositionSerializer))]
[Saved]
public sealed class HotZonePosition
{
    public string? Id;
    public Vector3 Position;
    public float Radius = 100;
}
