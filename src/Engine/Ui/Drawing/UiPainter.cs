/*
 * Flattens the object trees of canvases into layers of items, and reads those lists for drawing,
 * listing and hit tests. A pass calls Begin, then Add for a root canvas, then End, which sorts the
 * layers; Draw and List go through them forwards and Hit backwards. Items name their innermost
 * mask by its index in the shared clips list, and each clip names the one around it, so the
 * indices hold only until the next Begin. Draw copies a widget's mesh into world space, colours it
 * and cuts it by its masks on the way into DrawList.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Tavrin.Engine;

/// <summary>
/// Lists what canvases show in the order of drawing, and writes it down as triangles. Pointers ask the same
/// order from its end.
/// </summary>
sealed class UiPainter
{
    /// <summary>
    /// Holds either a Graphic or a Model. Model items leave Alpha at 0, so Draw must ask for the
    /// model before it asks for alpha.
    /// </summary>
    struct Item
    {
        public Graphic? Graphic;
        public SceneObject? Model;
        public float Alpha;
        /// <summary>Index of the innermost mask, or −1.</summary>
        public int Clip;
        public bool TakesHits;
    }

    sealed class Layer
    {
        public ESortingLayer Sorting;
        public int Order;
        /// <summary>
        /// Place in the order of creation. It settles ties, which an unstable sort would otherwise
        /// leave open.
        /// </summary>
        public int Number;
        public readonly List<Item> Items = [];
    }

    /// <summary>What a canvas, its groups, masks and models say about everything below them.</summary>
    readonly record struct Context(Layer Layer, float Alpha, int Clip, bool TakesHits, bool IsInModel);

    /// <summary>
    /// Visit returns this for a whole subtree; only exactly Models allows its items to be folded
    /// into one.
    /// </summary>
    [Flags]
    enum EContent { None = 0, Models = 1, Widgets = 2 }

    static readonly Comparison<Layer> byOrder = static (a, b) =>
        a.Sorting != b.Sorting ? a.Sorting.CompareTo(b.Sorting) : a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Number.CompareTo(b.Number);

    readonly List<Layer> layers = [];
    readonly Stack<Layer> spareLayers = [];
    readonly List<UiClip> clips = [];

    public UiDrawList DrawList { get; } = new();

    /// <summary>
    /// Emptied layers go to the spares with their lists, so the next pass can fill them without
    /// allocating anew.
    /// </summary>
    public void Begin()
    {
        foreach (var layer in layers)
        {
            layer.Items.Clear();
            spareLayers.Push(layer);
        }
        layers.Clear();
        clips.Clear();
    }

    /// <summary>
    /// The root is passed along so that Visit does not take it for a nested canvas and open a
    /// second layer.
    /// </summary>
    public void Add(Canvas root) =>
        Visit(root.SceneObject, new(NewLayer(root.SortingLayer, root.Order), 1, -1, true, false), root);

    public void End() => layers.Sort(byOrder);

    /// <summary>The topmost widget under a pixel that takes hits.</summary>
    public Graphic? Hit(Vector2 screen, Camera? camera)
    {
        for (var i = layers.Count - 1; i >= 0; i--)
        {
            var items = layers[i].Items;
            for (var j = items.Count - 1; j >= 0; j--)
            {
                var item = items[j];
                if (!item.TakesHits || item.Graphic is not { TakesHits: true } graphic) continue;
                if (!graphic.Rect.ScreenToLocal(screen, out var local, camera) || !graphic.Hits(local)) continue;
                // A widget that its masks hide at this point does not end the search; what lies
                // beneath it is asked next.
                if (IsInside(item.Clip, graphic.Rect.TransformPoint(new(local, 0)))) return graphic;
            }
        }
        return null;
    }

    public void Draw()
    {
        DrawList.Clear();
        DrawList.Version++;
        foreach (var layer in layers)
            foreach (var item in layer.Items)
            {
                // A model gets only the upright bounds of its masks, while widgets are cut along
                // the exact planes.
                if (item.Model != null) DrawList.Add(item.Model, item.Clip < 0 ? null : clips[item.Clip].Bounds);
                else if (item.Alpha > 0) Draw(item);
            }
    }

    /// <summary>Adds what <see cref="Draw()"/> draws, in its order.</summary>
    public void List(List<ShownWidget> widgets)
    {
        foreach (var layer in layers)
            foreach (var item in layer.Items)
                if (item.Graphic != null && item.Alpha > 0)
                    widgets.Add(new(item.Graphic, item.Alpha, item.Clip < 0 ? null : clips[item.Clip].Bounds));
    }

    /// <summary>
    /// Adds an object before its children, so children are drawn over it. The context is a value:
    /// what an object changes in it reaches its subtree but not its siblings.
    /// </summary>
    EContent Visit(SceneObject o, Context context, Canvas? root = null)
    {
        if (!o.ActiveInScene || o.Transform is not UiRect rect) return EContent.None;
        var scale = rect.LocalScale;
        if (scale.X == 0 || scale.Y == 0)
        {
            // Nothing below shows; seen here, it reports when it grows again.
            rect.Watch();
            return EContent.None;
        }

        var content = EContent.None;
        Graphic? graphic = null;
        IUiModel? model = null;
        var masks = false;
        var components = o.Components;
        for (var i = 1; i < components.Count; i++)
        {
            var component = components[i];
            if (!component.IsRunning) continue;
            switch (component)
            {
                case Graphic found:
                    graphic = found;
                    break;
                case CanvasGroup group:
                    context = context with { Alpha = context.Alpha * group.Alpha, TakesHits = context.TakesHits && group.TakesHits };
                    break;
                case RectMask:
                    masks = true;
                    break;
                case Canvas canvas when canvas != root:
                    // A world canvas below another is left out of this walk with all its children.
                    if (canvas.IsWorld) return EContent.None;
                    if (canvas.OverridesSorting) context = context with { Layer = NewLayer(canvas.SortingLayer, canvas.Order) };
                    // A nested canvas counts as a widget even when empty, which keeps the objects
                    // above from folding across it.
                    content = EContent.Widgets;
                    break;
                case IUiModel found when !context.IsInModel:
                    model = found;
                    break;
            }
        }

        // All components have been read by now, so a group also fades a graphic on its own object,
        // whichever of the two comes first.
        var layer = context.Layer;
        var first = layer.Items.Count;
        if (graphic != null)
        {
            rect.Watch();
            layer.Items.Add(new Item { Graphic = graphic, Alpha = context.Alpha, Clip = context.Clip, TakesHits = context.TakesHits });
            content = EContent.Widgets;
        }
        if (model != null)
        {
            var isInPlace = model.SortingLayer == ESortingLayer.Default && model.SortingOrder == 0;
            // A model with its own sorting lands in another layer and reports Widgets: folding
            // removes items from one layer only and would miss it.
            var own = isInPlace ? layer : NewLayer(model.SortingLayer, model.SortingOrder);
            own.Items.Add(new Item { Model = o, Clip = context.Clip });
            content |= isInPlace ? EContent.Models : EContent.Widgets;
            // It is drawn with all models below it.
            context = context with { IsInModel = true };
        }
        if (masks)
        {
            rect.Watch();
            // Made after the object's own items were added, so a mask cuts its children but not
            // the graphic beside it. The outer bounds are passed in, so Bounds already holds the
            // whole chain.
            clips.Add(new UiClip(rect, context.Clip, context.Clip < 0 ? null : clips[context.Clip].Bounds));
            context = context with { Clip = clips.Count - 1 };
        }

        var children = rect.Children;
        for (var i = 0; i < children.Count; i++) content |= Visit(children[i].SceneObject, context);

        // Two sibling models A and B with no widget among them become one item for their parent. A
        // single item stays as it is, and the root canvas is never folded.
        if (content == EContent.Models && root == null && layer.Items.Count > first + 1)
        {
            // Only models from here down: they are one picture with one depth.
            layer.Items.RemoveRange(first, layer.Items.Count - first);
            layer.Items.Add(new Item { Model = o, Clip = context.Clip });
        }
        return content;
    }

    Layer NewLayer(ESortingLayer sorting, int order)
    {
        var layer = spareLayers.TryPop(out var spare) ? spare : new Layer();
        layer.Sorting = sorting;
        layer.Order = order;
        // Taken before the layer is added, so numbers run 0, 1, 2 in the order of visiting.
        layer.Number = layers.Count;
        layers.Add(layer);
        return layer;
    }

    /// <summary>
    /// Follows the masks outwards. A point exactly on an edge has distance 0 and counts as inside,
    /// as it does in Cut.
    /// </summary>
    bool IsInside(int clip, Vector3 point)
    {
        for (; clip >= 0; clip = clips[clip].Outer)
            for (var side = 0; side < 4; side++)
                if (UiClip.Distance(clips[clip].Plane(side), point) < 0) return false;
        return true;
    }

    void Draw(in Item item)
    {
        var graphic = item.Graphic!;
        var mesh = graphic.GetMesh(out var material);
        if (mesh.Indices.IsEmpty) return;
        var matrix = graphic.Rect.LocalToWorld;
        // The matrix is a local copy, so snapping moves the picture but not the rectangle.
        if (graphic.SnapsToPixels) SnapToPixels(ref matrix);

        var vertices = mesh.Vertices;
        var first = DrawList.VertexCount;
        var target = DrawList.TakeVertices(vertices.Length);
        var (right, up, forward) = (new Vector3(matrix.M11, matrix.M12, matrix.M13), new Vector3(matrix.M21, matrix.M22, matrix.M23), new Vector3(matrix.M31, matrix.M32, matrix.M33));
        var origin = matrix.Translation;
        for (var i = 0; i < vertices.Length; i++)
        {
            ref var vertex = ref target[i];
            vertex = vertices[i];
            vertex.Position = origin + right * vertex.Position.X + up * vertex.Position.Y + forward * vertex.Position.Z;
        }
        // Tint and alpha change the copied vertices only; the widget's mesh keeps its colours for
        // the next drawing.
        if (graphic.Tint != Color.White) Shade(target, graphic.Tint);
        if (item.Alpha < 1) Fade(target, item.Alpha);

        var indices = mesh.Indices;
        // Must follow the transform, since the mask planes lie in world space.
        var cut = item.Clip < 0 ? ECut.Inside : Compare(item.Clip, target);
        if (cut == ECut.Outside)
        {
            // Gives back the vertices just taken, before any triangle refers to them.
            DrawList.VertexCount = first;
            return;
        }
        DrawList.Begin(graphic.Texture, material);
        if (cut == ECut.Inside) DrawList.AddTriangles(indices, first);
        else
            for (var i = 0; i < indices.Length; i += 3) AddCut(item.Clip, first + indices[i], first + indices[i + 1], first + indices[i + 2]);
        DrawList.End();
    }

    enum ECut { Inside, Across, Outside }

    /// <summary>
    /// Each vertex yields four bits: 1 left, 2 right, 4 bottom, 8 top. Bits 1, 5, 1 share bit 1, so
    /// one plane has them all outside: Outside. Bits 1, 4, 0 share none: Across, even if cutting
    /// then leaves nothing. The walk goes on after Across because a mask further out may still hide
    /// everything.
    /// </summary>
    ECut Compare(int clip, ReadOnlySpan<UiVertex> vertices)
    {
        var result = ECut.Inside;
        for (; clip >= 0; clip = clips[clip].Outer)
        {
            var mask = clips[clip];
            var (any, all) = (0u, ~0u);
            foreach (ref readonly var vertex in vertices)
            {
                var beyond = mask.SidesBeyond(vertex.Position);
                any |= beyond;
                all &= beyond;
            }
            if (all != 0) return ECut.Outside;
            if (any != 0) result = ECut.Across;
        }
        return result;
    }

    /// <summary>Adds what the masks leave of a triangle.</summary>
    [SkipLocalsInit]
    void AddCut(int clip, int a, int b, int c)
    {
        // Each plane adds at most one corner. Deeper than this, masks no longer nest.
        const int most = 64;
        // The memory starts unset; only the first count entries are valid.
        Span<UiVertex> shape = stackalloc UiVertex[most], cut = stackalloc UiVertex[most];
        (shape[0], shape[1], shape[2]) = (DrawList.Vertices[a], DrawList.Vertices[b], DrawList.Vertices[c]);
        var count = 3;
        // Of a map in a small window, most triangles need no cut.
        var crossing = Compare(clip, shape[..count]);
        if (crossing == ECut.Outside) return;
        if (crossing == ECut.Inside)
        {
            DrawList.AddTriangle(a, b, c);
            return;
        }
        // Starting with 3 corners and adding up to 4 for each mask, a shape enters with at most 59
        // and leaves with at most 63, within the 64.
        for (; clip >= 0 && count < most - 4; clip = clips[clip].Outer)
            for (var side = 0; side < 4; side++)
            {
                count = Cut(clips[clip].Plane(side), shape[..count], cut);
                if (count < 3) return;
                var swap = shape;
                shape = cut;
                cut = swap;
            }
        var first = DrawList.VertexCount;
        shape[..count].CopyTo(DrawList.TakeVertices(count));
        // The cut shape stays convex, so a fan from its first corner fills it: 5 corners give
        // 0-1-2, 0-2-3 and 0-3-4.
        for (var i = 2; i < count; i++) DrawList.AddTriangle(first, first + i - 1, first + i);
    }

    /// <summary>
    /// Walks the edges, starting with the one from the last corner to the first, so the shape needs
    /// at least one corner. An edge that changes sides adds its crossing: distances 3 and -1 give t
    /// = 3 / 4. The signs differ there, so the divisor is never 0.
    /// </summary>
    static int Cut(Vector4 plane, ReadOnlySpan<UiVertex> shape, Span<UiVertex> result)
    {
        var count = 0;
        var last = shape[^1];
        var lastDistance = UiClip.Distance(plane, last.Position);
        foreach (var vertex in shape)
        {
            var distance = UiClip.Distance(plane, vertex.Position);
            if (distance < 0 != lastDistance < 0) result[count++] = Between(last, vertex, lastDistance / (lastDistance - distance));
            if (distance >= 0) result[count++] = vertex;
            (last, lastDistance) = (vertex, distance);
        }
        return count;
    }

    /// <summary>
    /// Position and texture coordinates are blended, but the packed colour is taken whole from the
    /// nearer end.
    /// </summary>
    static UiVertex Between(in UiVertex a, in UiVertex b, float t) => new()
    {
        Position = Vector3.Lerp(a.Position, b.Position, t),
        Uv = Vector2.Lerp(a.Uv, b.Uv, t),
        Uv2 = Vector2.Lerp(a.Uv2, b.Uv2, t),
        Color = t < 0.5f ? a.Color : b.Color,
    };

    static void Shade(Span<UiVertex> vertices, Color tint)
    {
        foreach (ref var vertex in vertices)
            vertex.Color = Part(vertex.Color, 0, tint.R) | Part(vertex.Color, 8, tint.G) | Part(vertex.Color, 16, tint.B) | Part(vertex.Color, 24, tint.A);

        // Adding 0.5 rounds, and the cap keeps a tint above 1 from spilling into the next channel:
        // 200 by 1.5 gives 255.
        static uint Part(uint color, int shift, float by) => (uint)Math.Min(255, (color >> shift & 255) * by + 0.5f) << shift;
    }

    /// <summary>
    /// Scales only the top byte, the alpha. It needs no cap because Draw calls it only for factors
    /// between 0 and 1: 255 by 0.5 gives 128.
    /// </summary>
    static void Fade(Span<UiVertex> vertices, float alpha)
    {
        foreach (ref var vertex in vertices)
            vertex.Color = vertex.Color & 0xFFFFFF | (uint)((vertex.Color >> 24) * alpha + 0.5f) << 24;
    }

    /// <summary>Moves an upright, unscaled picture by less than a pixel of the window.</summary>
    static void SnapToPixels(ref Matrix4x4 matrix)
    {
        // Turned or scaled pictures stay where they are.
        if (matrix.M11 != 1 || matrix.M22 != 1 || matrix.M12 != 0 || matrix.M21 != 0) return;
        var pixel = Canvas.WorldToScreen(matrix.Translation);
        var snapped = Canvas.ScreenToWorld(new(MathF.Round(pixel.X), MathF.Round(pixel.Y)));
        (matrix.M41, matrix.M42) = (snapped.X, snapped.Y);
    }
}
