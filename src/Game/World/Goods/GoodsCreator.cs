using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

// Shell: spawns nothing.
/// <summary>Puts goods into the world, on the server.</summary>
public static class GoodsCreator
{
    /// <typeparam name="T">How clients show them.</typeparam>
    /// <param name="rotation">Pitch, yaw and roll.</param>
    public static SceneObject? SpawnGoods<T>(int configId, Vector3 position, Vector3 rotation, uint count) where T : GoodsBehaviour => null;
}
