namespace Tavrin.Engine;

/// <summary>How the surface of a collider answers a touch. Whoever changes one at run time gives the collider its own first.</summary>
[Saved]
public sealed class PhysicsMaterial : Asset
{
    /// <summary>The part of the speed that a bounce keeps, from 0 to 1. Of two surfaces, the bouncier one counts.</summary>
    public float Bounciness { get; set; }

    public float Friction { get; set; } = 0.6f;
}
