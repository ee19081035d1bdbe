using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Lowers its object onto what lies below it, and goes.</summary>
public sealed class FallGroundMovement : Component
{
    /// <summary>From the ground to where the object comes to rest.</summary>
    public Vector3 offset;

    /// <param name="speed">Metres a second.</param>
    public void ToGround(float speed)
    {
        if (Physics.Raycast(Transform.Position, -Transform.Up, out var hit))
            Tweens.Move(Transform, hit.Point + offset, hit.Distance / speed).OnComplete(Destroy);
        else LogNoGround(Transform.Position);
    }

    internal static void LogNoGround(Vector3 position) => EngineLog.Error($"找不到地面 空投位置错误{position}");
}
