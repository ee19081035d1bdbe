namespace Tavrin.Engine;

/// <summary>Changes how the graphic beside it is drawn.</summary>
public abstract class MeshEffect : Component
{
    /// <summary>Called on each new mesh of the graphic.</summary>
    protected internal virtual void ChangeMesh(UiMesh mesh) { }

    /// <summary>The material to draw with, in place of the graphic's own.</summary>
    protected internal virtual Material? ChangeMaterial(Material? material) => material;

    protected Graphic? Graphic => Get<Graphic>();

    protected internal override void OnEnabled() => Graphic?.MarkMesh();

    protected internal override void OnDisabled() => Graphic?.MarkMesh();
}
