using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>A point in a building where a treasure box may stand. The stocking reads only its position and rotation.</summary>
[Saved]
public sealed class BoxSetting
{
    public string Name = "";
    public uint PositionId;
    public uint GooodsId;
    public List<uint> GoodsIds = [];
    /// <summary>In the building's frame, on the floor.</summary>
    public Vector3 Position;
    /// <summary>Pitch, yaw and roll in the building's frame.</summary>
    public Vector3 Rotation;
    public Vector3 Scale;
}
