using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A shape that queries, bodies and characters meet. A disabled one is data only.</summary>
public abstract class Collider : Component
{
    readonly Action noteChange;

    private protected Collider() => noteChange = Change;

    /// <summary>Lets everything through and notices who enters and leaves.</summary>
    [Saved]
    public bool IsTrigger
    {
        get;
        set { field = value; Change(); }
    }

    /// <summary>Copies of the object share it, like every asset.</summary>
    [Saved] public PhysicsMaterial? Material { get; set; }

    /// <summary>The upright box around it in the world.</summary>
    public Bounds Bounds
    {
        get
        {
            if (!IsRunning) Place();
            else if (IsChanged) ColliderTree.Refresh();
            return PlacedBounds;
        }
    }

    /// <summary>The rigid body that carries it: on its object or the nearest one above.</summary>
    public RigidBody? Body => SceneObject.GetInParents<RigidBody>();

    /// <summary>Its place among all colliders.</summary>
    internal int Slot { get; set; } = ColliderTree.None;
    internal bool IsChanged { get; set; }
    /// <summary>The step in which it moved last.</summary>
    internal int RestsSince { get; set; }
    /// <summary>As they were when it was placed last.</summary>
    internal Bounds PlacedBounds { get; private set; }
    /// <summary>Whom it passes through.</summary>
    internal List<Collider>? Ignored { get; set; }
    /// <summary>The other sides of the trigger pairs that it is in.</summary>
    internal List<Collider>? Inside { get; set; }
    internal bool IsPairChanged { get; set; }
    /// <summary>Its number in the physics library.</summary>
    internal ulong ContactId { get; } = Jitter2.World.RequestId();

    /// <summary>Works out where the shape is in the world, and the box around it.</summary>
    internal void Place() => PlacedBounds = PlaceShape();

    private protected abstract Bounds PlaceShape();

    /// <summary>Where a ray with a direction of length 1 enters the shape; false when it starts inside.</summary>
    internal abstract bool Raycast(Vector3 origin, Vector3 direction, float max, out float distance, out Vector3 normal);

    /// <summary>Adds the convex parts that may lie on the way.</summary>
    internal abstract void AddSolids(in BoxPath way, List<Solid> solids);

    /// <summary>Called after every change of the shape.</summary>
    private protected void Change()
    {
        if (IsRunning) ColliderTree.Change(this);
    }

    protected internal override void OnEnabled()
    {
        Transform.OnMoved(noteChange);
        ColliderTree.Change(this);
    }

    protected internal override void OnDisabled()
    {
        Transform.OffMoved(noteChange);
        ColliderTree.Remove(this);
    }

    protected internal override void OnDestroyed()
    {
        for (var i = (Ignored?.Count ?? 0) - 1; i >= 0; i--) Physics.Ignore(this, Ignored![i], false);
    }
}
