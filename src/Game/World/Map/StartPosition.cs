using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Marks a place where a battle can open.</summary>
public sealed class StartPosition : Component
{
    protected override void OnCreated() => MapManager.RegisterStartPosition(Transform);

    protected override void OnDestroyed() => MapManager.UnRegisterStartPosition(Transform);
}
