namespace Tavrin.Engine;

/// <summary>A shape that queries, bodies and characters meet. A disabled one is data only.</summary>
public abstract class Collider : Component
{
    /// <summary>Lets everything through and notices who enters and leaves.</summary>
    [Saved] public bool IsTrigger { get; set; }

    /// <summary>Copies of the object share it, like every asset.</summary>
    [Saved] public PhysicsMaterial? Material { get; set; }

    /// <summary>The upright box around it in the world.</summary>
    public Bounds Bounds => default;

    /// <summary>The rigid body that carries it: on its object or the nearest one above.</summary>
    public RigidBody? Body => SceneObject.GetInParents<RigidBody>();
}
