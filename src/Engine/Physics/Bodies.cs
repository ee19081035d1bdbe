using System.Numerics;
using Jitter2;
using Jitter2.LinearMath;

namespace Tavrin.Engine;

/// <summary>
/// Moves the rigid bodies. The physics library solves their motion; the touches are found among our own
/// colliders, so it knows no shapes and nothing of the scenery.
/// </summary>
static class Bodies
{
    const int Substeps = 2;
    /// <summary>Smaller changes of the colliders are rounding.</summary>
    const float Rounding = 2e-3f;

    static readonly List<RigidBody> bodies = [];
    static readonly List<RigidBody> awake = [];
    static readonly List<Collider> colliders = [];
    static readonly List<Solid> solids = [];
    static World? world;

    static Bodies() => Statics.OnReset(() =>
    {
        bodies.Clear();
        world?.Dispose();
        world = null;
    });

    public static World World => world ??= new World { Gravity = JVector.Zero, SubstepCount = Substeps };

    /// <summary>Takes a body into the simulation or out of it, as its state asks for.</summary>
    public static void Update(RigidBody body)
    {
        var isSimulated = body.IsRunning && !body.IsKinematic;
        if (isSimulated == (body.Simulated != null)) return;
        if (isSimulated)
        {
            var (velocity, angularVelocity) = (body.Velocity, body.AngularVelocity);
            body.Simulated = World.CreateRigidBody();
            body.Simulated.AffectedByGravity = false;
            body.Velocity = velocity;
            body.AngularVelocity = angularVelocity;
            body.IsChanged = true;
            body.Weight = default;
            bodies.Add(body);
        }
        else
        {
            Return(body);
            body.From = null;
            World.Remove(body.Simulated!);
            body.Simulated = null;
            body.Touches.Clear();
            bodies.Remove(body);
        }
    }

    public static void Step()
    {
        if (bodies.Count == 0) return;
        awake.Clear();
        foreach (var body in bodies)
        {
            if (Prepare(body, body.Simulated!)) awake.Add(body);
            else body.From = null;
        }
        foreach (var body in awake) BodyContacts.Find(body);
        World.Step(Time.FixedDelta, multiThread: false);
        foreach (var body in awake) Follow(body, body.Simulated!);
        BodyContacts.Tell();
    }

    public static void ClearWorkLists()
    {
        awake.Clear();
        colliders.Clear();
        solids.Clear();
    }

    /// <summary>Before the steps of a frame: smooth bodies go back to where the last step left them.</summary>
    public static void Return()
    {
        foreach (var body in bodies) Return(body);
    }

    /// <summary>After the steps of a frame: shows smooth bodies on their way between the last two.</summary>
    public static void ShowBetween(float part)
    {
        foreach (var body in bodies)
        {
            if (!body.IsSmooth || body.IsMoved || body.From is not { } from) continue;
            Place(body, (Vector3.Lerp(from.Position, body.To.Position, part), Quaternion.Slerp(from.Rotation, body.To.Rotation, part)));
            body.IsBetween = true;
        }
    }

    static void Return(RigidBody body)
    {
        if (body is { IsBetween: true, IsMoved: false }) Place(body, body.To);
        body.IsBetween = false;
    }

    /// <summary>Moves the transform without counting it as somebody else's change.</summary>
    static void Place(RigidBody body, (Vector3 Position, Quaternion Rotation) at)
    {
        var wasChanged = body.IsChanged;
        body.Transform.SetPositionAndRotation(at.Position, at.Rotation);
        // Whoever moves the transform from now on is heard again only after it was read.
        _ = body.Transform.LocalToWorld;
        (body.IsChanged, body.IsMoved) = (wasChanged, false);
    }

    /// <summary>Hands over what has changed; false for a body that sleeps.</summary>
    static bool Prepare(RigidBody body, Jitter2.Dynamics.RigidBody simulated)
    {
        var isFree = BodyContacts.HaveChanged(body);
        if (!simulated.IsActive && !body.IsChanged && !isFree) return false;
        // The library would hold on to the touch with something that has gone.
        if (isFree) simulated.ClearContactCache();
        FindColliders(body);
        Weigh(body, simulated);
        if (body.IsChanged)
        {
            simulated.Orientation = body.Transform.Rotation;
            simulated.Position = body.Transform.Position + Vector3.Transform(body.Middle, body.Transform.Rotation);
            body.IsChanged = false;
        }
        if (!simulated.IsActive) simulated.SetActivationState(true);
        simulated.Damping = (Maths.Clamp01(body.Drag * Time.FixedDelta), Maths.Clamp01(body.AngularDrag * Time.FixedDelta));
        var moves = (body.Freeze & EFreeze.Position) == 0;
        simulated.AllowedMotion = body.AllowedMotion;
        // The library takes this in once every part of a step.
        simulated.Data.DeltaVelocity = body.UseGravity && moves ? Physics.Gravity * (Time.FixedDelta / Substeps) : Vector3.Zero;
        return true;
    }

    static void FindColliders(RigidBody body)
    {
        colliders.Clear();
        body.SceneObject.GetAllInChildren(colliders);
        body.Colliders.Clear();
        foreach (var collider in colliders)
            if (collider is { IsRunning: true, IsTrigger: false } && collider.Body == body) body.Colliders.Add(collider);
    }

    /// <summary>Spreads the mass over the box around the colliders.</summary>
    static void Weigh(RigidBody body, Jitter2.Dynamics.RigidBody simulated)
    {
        var (place, back) = (body.Transform.Position, Quaternion.Conjugate(body.Transform.Rotation));
        Bounds? all = null;
        foreach (var collider in body.Colliders)
        {
            solids.Clear();
            collider.AddSolids(new BoxPath(collider.Bounds), solids);
            foreach (var solid in solids)
            {
                var bounds = solid.Turned(back, Vector3.Transform(solid.Position - place, back)).Bounds;
                all = all?.With(bounds) ?? bounds;
            }
        }
        var (middle, size) = (all?.Center ?? Vector3.Zero, Vector3.Max(all?.Size ?? Vector3.One, new Vector3(0.01f)));
        if (Vector3.Distance(body.Middle, middle) > Rounding)
        {
            body.Middle = middle;
            body.IsChanged = true;
        }
        if (body.Weight.Mass == body.Mass && Vector3.Distance(body.Weight.Size, size) < Rounding) return;
        body.Weight = (body.Mass, size);
        var mass = MathF.Max(body.Mass, 1e-3f);
        var square = size * size * (mass / 12);
        simulated.SetMassInertia(JSymmetricMatrix.CreateScale(square.Y + square.Z, square.X + square.Z, square.X + square.Y), mass);
    }

    /// <summary>Puts the object where its body has gone.</summary>
    static void Follow(RigidBody body, Jitter2.Dynamics.RigidBody simulated)
    {
        if (body.IsContinuous) BodyContacts.StopBefore(body, simulated);
        Quaternion rotation = simulated.Orientation;
        body.From = (body.Transform.Position, body.Transform.Rotation);
        body.To = (simulated.Position - (JVector)Vector3.Transform(body.Middle, rotation), rotation);
        Place(body, body.To);
        body.IsChanged = false;
    }
}
