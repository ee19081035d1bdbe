using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Combat;

// The banana peel, which does not go off but stays as a trap.
public sealed partial class ItemGrenade
{
    const float GroundSearchMetres = 100;
    /// <summary>A peel that stops higher than this above the ground sinks to it first.</summary>
    const float SinkFromMetres = 0.1f;
    const float SinkSpeed = 3;
    /// <summary>A peel that has landed and falls slower than this is lying on something.</summary>
    const float LyingFallSpeed = 0.5f;

    public override void OnHostItemPicked()
    {
        if (IsPeel) ResetRadius();
    }

    /// <summary>It was laid down, not thrown.</summary>
    public void OnTrapPlace()
    {
        rigidBody = SceneObject.GetOrAdd<RigidBody>();
        StopRigidBody();
    }

    /// <summary>Somebody has stepped on it, and it slides away.</summary>
    public void OnBananaTrapEnter(Vector3 dir)
    {
        ResetRadius();
        if (CommonConst.isHost) PickDropHandler?.PickUp();
        Rpc_OnBananaTrapEnter(dir);
    }

    void ResetRadius()
    {
        if (Grenade?.GrenadeItem is { } row) sphereCollider.Radius = row.GrenadeRadius;
    }

    void FlyPeel(RigidBody body)
    {
        // It does not bounce, so on open ground its first touch is its last, and it would roll on for ever.
        var isLying = collideCount > 0 && body.Velocity.Y > -LyingFallSpeed && IsJustAboveGround();
        if (isLying) EndBouncing();
        else CommonTool.AddGravityForce(body, speed);
    }

    bool IsJustAboveGround() =>
        Physics.Raycast(Transform.Position, -Vector3.UnitY, sphereCollider.Radius + SinkFromMetres, LayerHelper.GetEnviromentLayerMask());

    void BecomeTrap()
    {
        fire = false;
        if (!Physics.Raycast(Transform.Position, -Vector3.UnitY, out var ground, GroundSearchMetres, LayerHelper.GetEnviromentLayerMask()))
        {
            Log.log("香蕉皮击中无效目标!");
            return;
        }
        StopRigidBody();
        var gap = ground.Distance - sphereCollider.Radius;
        if (gap <= SinkFromMetres) OnTrapGround();
        else Tweens.Move(Transform, Transform.Position - Vector3.UnitY * gap, gap / SinkSpeed).SetEase(EEase.InQuart).OnComplete(OnTrapGround);
    }

    void OnTrapGround()
    {
        var trap = Get<Trap>();
        if (m_Owner.IsAlive()) trap?.OnReadyProtect(m_Owner.Actor);
        IngoreCollision(false);
        trap?.SetReady();
    }
}
