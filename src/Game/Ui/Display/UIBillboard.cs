using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Ui;

/// <summary>Turns a panel in the world, upright, toward the local player's camera.</summary>
public sealed class UIBillboard : Component
{
    public Camera? cameraToLookAt;

    public void GetCamera() => cameraToLookAt = CharacterManager.GetLocalCharacter()?.SceneObject.GetInChildren<CameraController>()?.m_FpCamera;

    protected override void OnFrame()
    {
        if (!cameraToLookAt.IsAlive()) GetCamera();
        if (cameraToLookAt.IsAlive()) Transform.LookAt(cameraToLookAt.Transform.Position with { Y = Transform.Position.Y });
    }
}
