using Tavrin.Engine;

namespace Tavrin.View;

/// <summary>Keeps its object in the place of the battle's camera, for effects that belong to the view.</summary>
public sealed class AtBattleCamera : Component
{
    protected override void OnLateFrame()
    {
        if (CameraHelper.GetCurrentCamera() is { Transform: var camera }) Transform.SetPositionAndRotation(camera.Position, camera.Rotation);
    }
}
