using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Ui;

/// <summary>Turns a panel in the world, upright, toward the local player's camera. Near it, it shrinks, or it would hide a fight.</summary>
public sealed class UIBillboard : Component
{
    const float FullSizeMetres = 8;

    Vector3 size;

    public Camera? cameraToLookAt;

    public void GetCamera() => cameraToLookAt = CharacterManager.GetLocalCharacter()?.SceneObject.GetInChildren<CameraController>()?.m_FpCamera;

    protected override void OnCreated() => size = Transform.LocalScale;

    protected override void OnFrame()
    {
        if (!cameraToLookAt.IsAlive()) GetCamera();
        if (!cameraToLookAt.IsAlive()) return;
        var eye = cameraToLookAt.Transform.Position;
        Transform.LookAt(eye with { Y = Transform.Position.Y });
        Transform.LocalScale = size * MathF.Min(1, Vector3.Distance(eye, Transform.Position) / FullSizeMetres);
    }
}
