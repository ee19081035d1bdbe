using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Moves its object under gravity and touches, with the colliders on it and below it as one solid thing.</summary>
public sealed class RigidBody : Component
{
    [Saved] public float Mass { get; set; } = 1;

    /// <summary>The part of the speed that is lost in a second.</summary>
    [Saved] public float Drag { get; set; }

    [Saved] public float AngularDrag { get; set; } = 0.05f;

    [Saved] public bool UseGravity { get; set; } = true;

    /// <summary>Only its transform moves it; it still stops others.</summary>
    [Saved] public bool IsKinematic { get; set; }

    [Saved] public EFreeze Freeze { get; set; }

    /// <summary>Never passes through a thin wall, however fast it is.</summary>
    [Saved] public bool IsContinuous { get; set; }

    public Vector3 Velocity { get; set; }

    /// <summary>Radians a second about each axis.</summary>
    public Vector3 AngularVelocity { get; set; }

    /// <summary>Changes the velocity by <paramref name="impulse"/> through the mass.</summary>
    public void AddImpulse(Vector3 impulse) => Velocity += impulse / Mass;

    /// <summary>Changes the velocity over the length of this step, whatever the mass.</summary>
    public void AddAcceleration(Vector3 acceleration) => Velocity += acceleration * Time.FixedDelta;
}
