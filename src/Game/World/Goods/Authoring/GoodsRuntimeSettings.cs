using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Tells where a goods point of one building lies in the world.</summary>
public sealed class GoodsRuntimeSettings : Component
{
    public BuildingSetting? buildingSetting;
    public GoodsSetting goodsSetting = new();

    public Vector3 position => InWorld.Position;

    /// <summary>Pitch, yaw and roll.</summary>
    public Vector3 rotation => InWorld.Euler;

    Placement InWorld => Placement.FromEuler(buildingSetting?.Position ?? default, buildingSetting?.Rotation ?? default)
        .Apply(Placement.FromEuler(goodsSetting.Position, goodsSetting.Rotation));
}
