using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Marks the hub of the ferris wheel, in a logic scene. The wheel turns about its forward axis.</summary>
public sealed class FerrisWheelPosition : Component
{
    protected override void OnCreated() => FerrisWheelManager.RegisterFerrisWheelPosition(Transform);

    protected override void OnDestroyed() => FerrisWheelManager.UnRegisterFerrisWheelPosition(Transform);
}
