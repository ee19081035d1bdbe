using System.Numerics;
using System.Runtime.InteropServices;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Tavrin.Engine;

/// <summary>Finds what rigid bodies touch, for the physics library and for the components that want to know.</summary>
static class BodyContacts
{
    /// <summary>Steps without a touch after which the next one is a new one. Resting things tremble a little.</summary>
    const int Pause = 2;
    const float DefaultFriction = 0.6f;

    static readonly List<Solid> solids = [];
    static readonly List<Solid> others = [];
    static readonly List<(RigidBody Body, Contact Contact)> news = [];

    static BodyContacts() => Statics.OnReset(news.Clear);

    public static void ClearWorkLists()
    {
        solids.Clear();
        others.Clear();
    }

    /// <summary>Whether something that a body lies on has moved or gone.</summary>
    public static bool HaveChanged(RigidBody body)
    {
        foreach (var touch in body.Touches)
            if (!touch.Other.IsRunning || touch.Other.IsPairChanged) return true;
        return false;
    }

    /// <summary>Reports all touches of a body to the physics library.</summary>
    public static void Find(RigidBody body)
    {
        body.Steps++;
        foreach (var collider in body.Colliders)
        {
            solids.Clear();
            collider.AddSolids(new BoxPath(collider.Bounds), solids);
            foreach (ref readonly var solid in CollectionsMarshal.AsSpan(solids))
            {
                Gather(collider, new BoxPath(solid.Bounds));
                foreach (ref readonly var other in CollectionsMarshal.AsSpan(others)) Touch(body, collider, solid, other);
            }
        }
    }

    /// <summary>Holds a fast body at the first thing in its way, so that the next step finds the touch.</summary>
    public static void StopBefore(RigidBody body, Jitter2.Dynamics.RigidBody simulated)
    {
        var start = body.Transform.Position + Vector3.Transform(body.Middle, body.Transform.Rotation);
        Vector3 way = simulated.Position - (JVector)start;
        var length = way.Length();
        if (length < 1e-3f) return;
        var direction = way / length;
        var nearest = length;
        foreach (var collider in body.Colliders)
        {
            solids.Clear();
            collider.AddSolids(new BoxPath(collider.Bounds), solids);
            foreach (ref readonly var solid in CollectionsMarshal.AsSpan(solids))
            {
                var ray = solid.Way(direction);
                Gather(collider, new BoxPath(solid.Bounds.Center, solid.Bounds.Extents, direction, nearest));
                foreach (ref readonly var other in CollectionsMarshal.AsSpan(others))
                {
                    if (Vector3.Dot(other.Face, direction) > 0 || !solid.Sweep(direction, ray, nearest, other, out var distance, out _, out _)) continue;
                    if (distance > 0) nearest = distance;
                }
            }
        }
        const float dip = 0.002f;
        if (nearest < length) simulated.Position = start + direction * MathF.Min(length, nearest + dip);
    }

    /// <summary>Tells the components beside each body what it has begun to touch.</summary>
    public static void Tell()
    {
        // A callback may add bodies and destroy them.
        for (var i = 0; i < news.Count; i++)
            Listeners.Tell(news[i].Body.SceneObject, ECallbacks.Contact, news[i].Contact, static (component, contact) => component.OnContact(contact), disabledToo: true);
        news.Clear();
    }

    static void Gather(Collider collider, in BoxPath way)
    {
        others.Clear();
        var visitor = new Obstacles(collider, way, others);
        var max = way.Length;
        ColliderTree.Cast(way.Ray, ref max, ref visitor);
    }

    static void Touch(RigidBody body, Collider collider, in Solid solid, in Solid other)
    {
        var face = other.Face;
        if (face != Vector3.Zero && Vector3.Dot(solid.Position - other.Position, face) < 0) return;
        if (!NarrowPhase.MprEpa(other, solid, other.Rotation, solid.Rotation, other.Position, solid.Position, out var onOther, out var onBody, out var normal, out _))
            return;
        // On flat ground the edges between triangles are no obstacles.
        if (Vector3.Dot(face, normal) > 0.7f) normal = face;

        var hit = other.Collider!;
        var partner = hit.Body is { Simulated: { } otherBody } ? otherBody : Bodies.World.NullBody;
        Vector3 speed = body.Simulated!.Velocity - partner.Velocity;
        Note(body, new Contact(hit, onOther, normal, speed));

        // The library asks both bodies for their surfaces when a touch begins.
        (body.Simulated.Restitution, body.Simulated.Friction) = Surface(collider);
        (partner.Restitution, partner.Friction) = Surface(hit);
        var manifold = default(CollisionManifold);
        manifold.BuildManifold(other, solid, other.Rotation, solid.Rotation, other.Position, solid.Position, onOther, onBody, normal);
        Bodies.World.RegisterContact(hit.ContactId, collider.ContactId, partner, body.Simulated, normal, ref manifold);
    }

    static void Note(RigidBody body, in Contact contact)
    {
        var touches = body.Touches;
        var recent = body.Steps - Pause;
        var isKnown = false;
        for (var i = touches.Count - 1; i >= 0; i--)
        {
            if (touches[i].Other == contact.Other)
            {
                isKnown = touches[i].Step >= recent;
                touches.RemoveAt(i);
            }
            else if (touches[i].Step < recent)
            {
                touches.RemoveAt(i);
            }
        }
        touches.Add(new Touch(contact.Other, body.Steps));
        if (!isKnown) news.Add((body, contact));
    }

    static (float Bounciness, float Friction) Surface(Collider collider) =>
        collider.Material is { } material ? (Maths.Clamp01(material.Bounciness), MathF.Max(0, material.Friction)) : (0, DefaultFriction);

    readonly struct Obstacles(Collider collider, BoxPath way, List<Solid> found) : IColliderVisitor
    {
        public void Meet(Collider other, ref float max)
        {
            if (Physics.Collide(collider, other)) other.AddSolids(way, found);
        }
    }
}
