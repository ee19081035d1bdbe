namespace Tavrin.Engine;

/// <summary>Looks at the colliders that a ray or a moving box may meet.</summary>
interface IColliderVisitor
{
    /// <param name="max">How far the ray still reaches.</param>
    void Meet(Collider collider, ref float max);
}
