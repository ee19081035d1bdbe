using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Where one building stands.</summary>
[Saved]
public sealed class BuildingSetting
{
    public string SceneName = "";
    /// <summary>Its kind, by which its goods, boxes and food are found.</summary>
    public string Name = "";
    public Vector3 Position;
    /// <summary>Pitch, yaw and roll.</summary>
    public Vector3 Rotation;
}
