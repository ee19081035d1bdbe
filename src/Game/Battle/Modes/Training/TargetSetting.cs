using System.Numerics;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Battle;

/// <summary>
/// On the root of a target, which is also its hinge: it stands unturned, so a target that is to face another way
/// needs a turned parent.
/// </summary>
public sealed class TargetSetting : Component
{
    const float SwingSeconds = 0.35f;

    /// <summary>Metres a second.</summary>
    public float Speed = 1;
    public bool IsMove;

    /// <summary>The loop that it travels. They must not hang below the target.</summary>
    public Transform[] WayTransforms = [];
    public SceneObject? targetPrefab;
    public SceneObject? target;

    /// <summary>What is seen of it; the range's usual board unless the template has another.</summary>
    public SceneObject? targetModel;

    public void ClientStart()
    {
        targetModel ??= ResHelper.LoadGameObject(BATTLE_RES_NAME.RES_TRANING_TARGET_MODEL, Transform);
        if (targetModel == null) return;
        targetModel.Transform.SetParent(Transform);
        targetModel.Transform.LocalPosition = Vector3.Zero;
        targetModel.Transform.LocalRotation = Quaternion.Identity;
    }

    /// <summary>The hinge turns at once, with the colliders. The model follows it with a bounce, for the eye.</summary>
    public void SwingModelFrom(Quaternion rotation)
    {
        if (!targetModel.IsAlive()) return;
        var model = targetModel.Transform;
        Tweens.Kill(model);
        model.Rotation = rotation;
        Tweens.LocalRotate(model, Vector3.Zero, SwingSeconds).SetEase(EEase.OutBounce);
    }
}
