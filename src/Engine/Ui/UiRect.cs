using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// A transform with a rectangle that is anchored in its parent's. Setting one of its values moves and resizes
/// everything below it at once, so that places read right afterwards are right.
/// </summary>
public sealed class UiRect : Transform
{
    Vector2 anchorMin = new(0.5f);
    Vector2 anchorMax = new(0.5f);
    Vector2 pivot = new(0.5f);
    Vector2 sizeDelta = new(100);
    Vector2 size = new(100);
    Vector2 anchoredPosition;
    /// <summary>The point in the parent from which the anchored position counts.</summary>
    Vector2 origin;
    /// <summary>Where the anchored position put the transform. Elsewhere, somebody moved it since.</summary>
    Vector2 placed;
    bool isWatched;

    internal bool IsLayoutMarked;
    internal bool IsResizeNoted;

    /// <summary>Where the lower left corner hangs in the parent's rectangle, as parts of its size.</summary>
    public Vector2 AnchorMin
    {
        get => anchorMin;
        set { if (anchorMin != value) { anchorMin = value; Place(); } }
    }

    /// <summary>Where the upper right corner hangs in the parent's rectangle, as parts of its size.</summary>
    public Vector2 AnchorMax
    {
        get => anchorMax;
        set { if (anchorMax != value) { anchorMax = value; Place(); } }
    }

    /// <summary>The point of the rectangle that stands at the transform's position, as parts of its size.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            if (pivot == value) return;
            // The anchored position is that of the pivot and stays, so the rectangle moves.
            var at = AnchoredPosition;
            pivot = value;
            Place(at);
            PlaceChildren();
            NoteShape();
        }
    }

    /// <summary>Place of the pivot relative to the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get
        {
            var local = LocalPosition.AsVector2();
            return local == placed ? anchoredPosition : local - origin;
        }
        set => MoveTo(value);
    }

    /// <summary>Size beyond that of the anchors.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set { if (sizeDelta != value) { sizeDelta = value; Place(); } }
    }

    /// <summary>The resolved size.</summary>
    public Vector2 Size
    {
        get => size;
        set => SizeDelta = sizeDelta + value - size;
    }

    public float Width
    {
        get => size.X;
        set => Size = size with { X = value };
    }

    public float Height
    {
        get => size.Y;
        set => Size = size with { Y = value };
    }

    /// <summary>The resolved rectangle around the pivot, in its own space.</summary>
    public Rect Area => new(-pivot * size, size);

    /// <summary>Stretches it over the whole parent, less a margin on each side.</summary>
    public void Fill(float margin = 0)
    {
        (anchorMin, anchorMax) = (Vector2.Zero, Vector2.One);
        sizeDelta = new(-2 * margin);
        Place((pivot - new Vector2(0.5f)) * sizeDelta);
    }

    /// <summary>Bottom left, top left, top right, bottom right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var area = Area;
        corners[0] = TransformPoint(new(area.Min, 0));
        corners[1] = TransformPoint(new(area.X, area.Max.Y, 0));
        corners[2] = TransformPoint(new(area.Max, 0));
        corners[3] = TransformPoint(new(area.Max.X, area.Y, 0));
    }

    /// <summary>The point of this rectangle's plane under a pixel; false when the plane is seen from its edge or has no size.</summary>
    /// <param name="camera">The one that sees it; null for the UI's own.</param>
    public bool ScreenToLocal(Vector2 screen, out Vector2 local, Camera? camera = null)
    {
        var (from, way) = camera != null ? camera.ScreenToRay(screen) : (Canvas.ScreenToWorld(screen), Vector3.UnitZ);
        // from + t * way = translation + x * right + y * up, solved without inverting a matrix that may be flat.
        ref readonly var m = ref LocalToWorld;
        var right = new Vector3(m.M11, m.M12, m.M13);
        var up = new Vector3(m.M21, m.M22, m.M23);
        var start = from - m.Translation;
        var scale = Vector3.Dot(way, Vector3.Cross(right, up));
        local = default;
        if (MathF.Abs(scale) < 1e-12f) return false;
        local = new Vector2(Vector3.Dot(way, Vector3.Cross(start, up)), Vector3.Dot(way, Vector3.Cross(right, start))) / scale;
        return true;
    }

    /// <summary>The world point on this rectangle's plane under a pixel.</summary>
    public bool ScreenToWorld(Vector2 screen, out Vector3 world, Camera? camera = null)
    {
        var met = ScreenToLocal(screen, out var local, camera);
        world = TransformPoint(new(local, 0));
        return met;
    }

    public bool ContainsScreenPoint(Vector2 screen, Camera? camera = null) =>
        ScreenToLocal(screen, out var local, camera) && Area.Contains(local);

    internal void CopyLayout(UiRect from)
    {
        anchorMin = from.anchorMin;
        anchorMax = from.anchorMax;
        pivot = from.pivot;
        sizeDelta = from.sizeDelta;
        Place(from.AnchoredPosition);
        PlaceChildren();
    }

    /// <summary>From now on a change of its place in the world marks the UI as changed.</summary>
    internal void Watch()
    {
        if (!isWatched) OnMoved(Canvases.Changed);
        isWatched = true;
        // Only what was read reports the next change.
        _ = ref LocalToWorld;
    }

    protected internal override void OnEnabled() => NoteTree();

    protected internal override void OnDisabled() => NoteTree();

    protected override void OnTreeChanged() => NoteTree();

    protected override void OnAttached()
    {
        Place();
        PlaceChildren();
    }

    void NoteTree()
    {
        Canvases.MarkChanged();
        if (Parent is UiRect parent) Layouts.Mark(parent);
    }

    void Place() => Place(AnchoredPosition);

    /// <summary>Works out origin and size from the parent's rectangle.</summary>
    void Place(Vector2 at)
    {
        var parent = (Parent as UiRect)?.Area ?? default;
        origin = parent.Min + parent.Size * (anchorMin + (anchorMax - anchorMin) * pivot);
        MoveTo(at);
        var now = parent.Size * (anchorMax - anchorMin) + sizeDelta;
        if (now == size) return;
        size = now;
        PlaceChildren();
        NoteShape();
    }

    void PlaceChildren()
    {
        var children = Children;
        for (var i = 0; i < children.Count; i++) (children[i] as UiRect)?.Place();
    }

    void MoveTo(Vector2 at)
    {
        anchoredPosition = at;
        placed = origin + at;
        var local = LocalPosition;
        if (local.AsVector2() != placed) LocalPosition = new(placed, local.Z);
    }

    /// <summary>Tells the widgets of this object and the layout around it.</summary>
    void NoteShape()
    {
        if (SceneObject is not { } o) return;
        var components = o.Components;
        for (var i = 1; i < components.Count; i++) (components[i] as Graphic)?.MarkMesh();
        Layouts.NoteResized(this);
    }
}
