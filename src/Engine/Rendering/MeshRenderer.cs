/*
 * Keeps a mesh's bounds in the world and works them out again only when they are stale. A new
 * mesh, a move or being disabled marks them so, and the next read of Bounds transforms the mesh's
 * box.
 */
namespace Tavrin.Engine;

/// <summary>Shows a mesh at the place of its object.</summary>
public sealed class MeshRenderer : Renderer
{
    Mesh? mesh;
    Bounds bounds;
    bool isStale = true;

    [Saved]
    public Mesh? Mesh
    {
        get => mesh;
        set
        {
            mesh = value;
            isStale = true;
        }
    }

    public override Bounds Bounds
    {
        get
        {
            if (!isStale) return bounds;
            ref readonly var matrix = ref Transform.LocalToWorld;
            // Without a mesh the bounds are a single point at the object's position.
            bounds = mesh?.Bounds.Transform(matrix) ?? new Bounds(matrix.Translation, matrix.Translation);
            // Only a shown one hears of it when it moves.
            isStale = !IsRunning;
            return bounds;
        }
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Transform.OnMoved(MarkStale);
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        // Moves go unheard from here on, so the kept bounds may no longer be used.
        isStale = true;
        Transform.OffMoved(MarkStale);
    }

    void MarkStale() => isStale = true;
}
