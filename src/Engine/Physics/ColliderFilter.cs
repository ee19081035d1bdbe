/*
 * Takes a collider whose layer bit is set in Layers, triggers only if Triggers is true.
 */
namespace Tavrin.Engine;

/// <summary>Which colliders a query meets.</summary>
readonly record struct ColliderFilter(int Layers, bool Triggers)
{
    public bool Takes(Collider collider) =>
        (Layers >> (int)collider.SceneObject.Layer & 1) != 0 && (Triggers || !collider.IsTrigger);
}
