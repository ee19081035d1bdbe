using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>A point in a building around which a handful of goods may lie.</summary>
[Saved]
public sealed class GoodsSetting
{
    public string Name = "";
    /// <summary>In the building's frame, on the floor.</summary>
    public Vector3 Position;
    /// <summary>Pitch, yaw and roll in the building's frame.</summary>
    public Vector3 Rotation;
    public Vector3 Scale = Vector3.One;
}
