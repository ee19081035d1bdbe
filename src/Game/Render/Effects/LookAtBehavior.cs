using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>Keeps its object facing one way in the world, however its parent turns.</summary>
public sealed class LookAtBehavior : Component
{
    public Vector3 Direction;

    protected override void OnFrame() => Transform.LookAt(Transform.Position + Direction);
}
