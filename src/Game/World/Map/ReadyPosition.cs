using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Marks a place where a player waits for the battle.</summary>
public sealed class ReadyPosition : Component
{
    protected override void OnCreated() => MapManager.RegisterReadyPosition(Transform);

    protected override void OnDestroyed() => MapManager.UnRegisterReadyPosition(Transform);
}
