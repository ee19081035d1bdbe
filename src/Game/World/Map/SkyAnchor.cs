using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.World;

/// <summary>What hangs below it goes along with the battle's camera, and so stays as far off as the sky.</summary>
public sealed class SkyAnchor : Component
{
    protected override void OnLateFrame()
    {
        if (CameraHelper.GetCurrentCamera() is { } camera) Transform.Position = camera.Transform.Position;
    }
}
