using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>A point in a building where a table with food may stand.</summary>
[Saved]
public sealed class FoodsTableSetting
{
    /// <summary>The table's own chance, which is rolled after that of its group.</summary>
    public RefreshEnable RefreshEnable;
    public string Name = "";
    /// <summary>The template whose children are the places of the food.</summary>
    public string Layout = "Layout1";
    /// <summary>In the building's frame, on the floor.</summary>
    public Vector3 Position;
    /// <summary>Pitch, yaw and roll in the building's frame.</summary>
    public Vector3 Rotation;
}
