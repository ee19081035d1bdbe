using System.Numerics;
using MotionAxes = Jitter2.Dynamics.MotionAxes;

namespace Tavrin.Engine;

/// <summary>Moves its object under gravity and touches, with the solid colliders on it and below it as one thing.</summary>
public sealed class RigidBody : Component
{
    readonly Action noteMove;
    Vector3 velocity;
    Vector3 angularVelocity;

    public RigidBody() => noteMove = () => IsChanged = IsMoved = true;

    [Saved] public float Mass { get; set; } = 1;

    /// <summary>The part of the speed that the air takes in a second.</summary>
    [Saved] public float Drag { get; set; }

    [Saved] public float AngularDrag { get; set; } = 0.05f;

    [Saved]
    public bool UseGravity
    {
        get;
        set { field = value; IsChanged = true; }
    } = true;

    /// <summary>Only its transform moves it; it still stops others.</summary>
    [Saved]
    public bool IsKinematic
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            velocity = angularVelocity = Vector3.Zero;
            if (IsRunning) Bodies.Update(this);
        }
    }

    [Saved]
    public EFreeze Freeze
    {
        get;
        set
        {
            field = value;
            IsChanged = true;
            // At once: the library drops a velocity that is given to a body which it still takes for frozen.
            Simulated?.AllowedMotion = AllowedMotion;
        }
    }

    /// <summary>Never passes through something thin, however fast it is.</summary>
    [Saved] public bool IsContinuous { get; set; }

    /// <summary>Shown on its way between the last two steps, so that it moves evenly at any frame rate.</summary>
    [Saved] public bool IsSmooth { get; set; }

    public Vector3 Velocity
    {
        get => Simulated?.Velocity ?? velocity;
        set
        {
            if (IsKinematic) return;
            velocity = value;
            Simulated?.Velocity = value;
            IsChanged = true;
        }
    }

    /// <summary>Radians a second about each axis of the world.</summary>
    public Vector3 AngularVelocity
    {
        get => Simulated?.AngularVelocity ?? angularVelocity;
        set
        {
            if (IsKinematic) return;
            angularVelocity = value;
            Simulated?.AngularVelocity = value;
            IsChanged = true;
        }
    }

    internal MotionAxes AllowedMotion =>
        ((Freeze & EFreeze.Position) == 0 ? MotionAxes.Linear : MotionAxes.None) | ((Freeze & EFreeze.Rotation) == 0 ? MotionAxes.Angular : MotionAxes.None);

    /// <summary>Its double in the physics library, while it is shown and not kinematic.</summary>
    internal Jitter2.Dynamics.RigidBody? Simulated { get; set; }
    /// <summary>Its transform or a setting changed since the last step, which also wakes it.</summary>
    internal bool IsChanged { get; set; }
    /// <summary>Its transform was changed since the body placed it.</summary>
    internal bool IsMoved { get; set; }

    /// <summary>Where it was before and after the last step; null before the first one and while it sleeps.</summary>
    internal (Vector3 Position, Quaternion Rotation)? From { get; set; }
    internal (Vector3 Position, Quaternion Rotation) To { get; set; }

    /// <summary>Its transform stands between the two.</summary>
    internal bool IsBetween { get; set; }

    /// <summary>The middle of its colliders, in its own turned space.</summary>
    internal Vector3 Middle { get; set; }
    /// <summary>What its weight was spread over when it was worked out last.</summary>
    internal (float Mass, Vector3 Size) Weight { get; set; }
    internal List<Collider> Colliders { get; } = [];
    /// <summary>The number of steps in which it was awake.</summary>
    internal int Steps { get; set; }
    internal List<Touch> Touches { get; } = [];

    /// <summary>Changes the velocity by the impulse through the mass.</summary>
    public void AddImpulse(Vector3 impulse) => Velocity += impulse / Mass;

    /// <summary>Accelerates it for the length of one step, whatever its mass.</summary>
    public void AddAcceleration(Vector3 acceleration) => Velocity += acceleration * Time.FixedDelta;

    protected internal override void OnEnabled()
    {
        Transform.OnMoved(noteMove);
        Bodies.Update(this);
    }

    protected internal override void OnDisabled()
    {
        Transform.OffMoved(noteMove);
        (velocity, angularVelocity) = (Velocity, AngularVelocity);
        Bodies.Update(this);
    }
}
