using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Combat;

/// <summary>Where the local player's grenade will go. It stands on his right hand.</summary>
public sealed class GrenadeTrack : Component
{
    /// <summary>Where the throw starts. Set it before <see cref="SetTrajectoryPoints"/>.</summary>
    public Vector3 origin;
    public Vector3 direction;

    float gravity;
    float rayRadius = 0.1f;

    public float speed { get; private set; }

    public ThrowArc Arc { get; private set; } = null!;

    public void InitSpeed(float throwingSpeed) => speed = throwingSpeed;

    public void InitRadius(float radius) => rayRadius = radius + 0.01f;

    /// <summary>Takes the gravity that the server flies this kind with: a fast peel falls faster, nothing falls slower.</summary>
    public void ChangeMotionVelocity(bool bananaPeel) =>
        gravity = CommonTool.GetGravity(bananaPeel ? MathF.Max(speed, CommonTool.grenadeDefaultSpeed) : CommonTool.grenadeDefaultSpeed);

    /// <summary>Draws the way of a throw from <see cref="origin"/>, as far as it is free.</summary>
    public void SetTrajectoryPoints(Vector3 throwDirection)
    {
        direction = throwDirection;
        var thrower = SceneObject.GetInParents<CharacterActor>()?.Transform ?? Transform;
        Arc.Show(origin, Maths.Normalize(direction) * speed, gravity, rayRadius, LayerHelper.GetBombLayerMask(), thrower);
    }

    public void TaskOver() => Arc.Hide();

    protected override void OnCreated() => Arc = new ThrowArc();

    protected override void OnDestroyed() => Arc.Destroy();
}
