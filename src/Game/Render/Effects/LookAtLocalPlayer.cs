using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Render;

/// <summary>Turns its object, upright, toward the camera of this client's player object, be that a character or a spectator.</summary>
public sealed class LookAtLocalPlayer : Component
{
    Transform? cameraTr;

    protected override void OnFrame()
    {
        if (NetworkClient.LocalPlayer is not { } player) return;
        if (!cameraTr.IsAlive()) cameraTr = player.SceneObject.GetInChildren<Camera>()?.Transform;
        if (cameraTr != null) Transform.LookAt(cameraTr.Position with { Y = Transform.Position.Y });
    }
}
