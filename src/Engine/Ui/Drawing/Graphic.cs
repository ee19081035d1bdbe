using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// A widget that shows something. A class of one's own overrides <see cref="BuildMesh"/> and calls
/// <see cref="MarkMesh"/> when the result would differ.
/// </summary>
public abstract class Graphic : Component
{
    readonly UiMesh mesh = new();
    bool isBuilt;
    int atlasGeneration;
    Material? drawnMaterial;

    [Saved]
    public virtual Color Color
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            MarkMesh();
        }
    } = Color.White;

    /// <summary>Null for plain textured triangles.</summary>
    [Saved]
    public Material? Material
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            MarkMesh();
        }
    }

    /// <summary>Pointers meet it. Off, they pass through to what lies behind.</summary>
    [Saved]
    public bool TakesHits { get; set; } = true;

    /// <summary>Multiplies the colour; controls show their state with it.</summary>
    public Color Tint
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Canvases.MarkChanged();
        }
    } = Color.White;

    /// <summary>What its triangles are cut from.</summary>
    public virtual Texture Texture => UiAtlas.Shared;

    public UiRect Rect => (UiRect)Transform;

    /// <summary>The nearest canvas on its object or above it.</summary>
    public Canvas? Canvas => SceneObject.GetInParents<Canvas>();

    /// <summary>Adds the triangles to an empty mesh.</summary>
    protected abstract void BuildMesh(UiMesh mesh);

    /// <summary>Whether a point of its rectangle's plane belongs to it.</summary>
    public virtual bool Hits(Vector2 local) => Rect.Area.Contains(local);

    /// <summary>The mesh is built anew before the next drawing.</summary>
    public virtual void MarkMesh()
    {
        isBuilt = false;
        Canvases.MarkChanged();
    }

    /// <summary>Its wanted size may have changed: the layout around it is worked out anew before the next drawing.</summary>
    public virtual void MarkLayout()
    {
        if (SceneObject?.Rect is { } rect) Layouts.Mark(rect);
    }

    /// <summary>Both of the above.</summary>
    public void MarkAll()
    {
        MarkLayout();
        MarkMesh();
    }

    protected internal override void OnCreated()
    {
        if (SceneObject.Rect == null) SceneObject.Add<UiRect>();
    }

    protected internal override void OnEnabled() => MarkAll();

    protected internal override void OnDisabled() => MarkAll();

    /// <summary>Drawn upright in the window, it stands on whole pixels.</summary>
    internal virtual bool SnapsToPixels => false;

    /// <summary>The finished mesh, built if anything changed since.</summary>
    internal UiMesh GetMesh(out Material? material)
    {
        if (!isBuilt || atlasGeneration != UiAtlas.Shared.Generation)
        {
            isBuilt = true;
            atlasGeneration = UiAtlas.Shared.Generation;
            mesh.Clear();
            try
            {
                if (Color.A > 0) BuildMesh(mesh);
                drawnMaterial = Material;
                var components = SceneObject.Components;
                for (var i = 1; i < components.Count; i++)
                {
                    if (components[i] is not MeshEffect { IsRunning: true } effect) continue;
                    effect.ChangeMesh(mesh);
                    drawnMaterial = effect.ChangeMaterial(drawnMaterial);
                }
            }
            catch (Exception error)
            {
                mesh.Clear();
                EngineLog.Error(error, this);
            }
        }
        material = drawnMaterial;
        return mesh;
    }
}
