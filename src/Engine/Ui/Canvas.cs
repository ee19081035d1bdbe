using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// The root of a piece of UI. Without another canvas above it, it fills the window, or stands in the world as an
/// object like any other. Below another one it can take a place of its own in the order of drawing.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>The size for which the UI is designed.</summary>
    public static readonly Vector2 DesignSize = new(2340, 1080);

    static Canvas() => Statics.OnReset(static () =>
    {
        Match = null;
        BeforeDrawing.Clear();
    });

    /// <summary>What of the design the window keeps: 0 its width, 1 its height, null whichever shows all of it.</summary>
    public static float? Match { get; set { field = value; Canvases.MarkChanged(); } }

    /// <summary>After all late frames, so that every camera has moved: for widgets that stand over things of the world.</summary>
    public static Signal BeforeDrawing { get; } = new();

    /// <summary>Canvas units to a pixel of the window.</summary>
    public static float UnitsPerPixel => UnitsPerPixelOf(Screen.Size);

    /// <summary>The window in canvas units.</summary>
    public static Vector2 Size => Screen.Size * UnitsPerPixel;

    [Saved]
    public ESortingLayer SortingLayer { get; set { field = value; Canvases.MarkChanged(); } }

    /// <summary>Within its sorting layer, higher is drawn later.</summary>
    [Saved]
    public int Order { get; set { field = value; Canvases.MarkChanged(); } }

    /// <summary>Below another canvas: draws by its own layer and order, not at its place in the tree.</summary>
    [Saved]
    public bool OverridesSorting { get; set { field = value; Canvases.MarkChanged(); } }

    /// <summary>Stands in the world with the size and place of its rectangle, drawn by the cameras that see its layer.</summary>
    [Saved]
    public bool IsWorld { get; set { field = value; Canvases.MarkChanged(); } }

    /// <summary>For a canvas in the world: it is not drawn for who would see it from behind, and mirrored.</summary>
    [Saved]
    public bool IsOneSided { get; set; }

    /// <summary>For a canvas in the world: the camera through which pointers reach it; null for none.</summary>
    [Saved]
    public Camera? Camera { get; set; }

    /// <summary>For a canvas in the world: what there is to draw of it, in world space.</summary>
    public UiDrawList DrawList => Painter.DrawList;

    internal UiPainter Painter => field ??= new();

    /// <summary>No other canvas above it.</summary>
    internal bool IsRoot => SceneObject.Parent?.GetInParents<Canvas>() == null;

    /// <summary>Canvas units to a pixel, in a window of this size.</summary>
    public static float UnitsPerPixelOf(Vector2 window)
    {
        var units = DesignSize / window;
        return Match is { } match ? units.X + (units.Y - units.X) * Maths.Clamp01(match) : MathF.Max(units.X, units.Y);
    }

    public bool IsSeenFrom(Vector3 eye) => !IsOneSided || Vector3.Dot(Transform.Forward, Transform.Position - eye) > 0;

    /// <summary>The place in the UI's world of a pixel of the window, at depth 0.</summary>
    public static Vector3 ScreenToWorld(Vector2 screen) => new((screen - Screen.Size / 2) * UnitsPerPixel, 0);

    /// <summary>The pixel of the window under a point of the UI.</summary>
    public static Vector2 WorldToScreen(Vector3 world) => world.AsVector2() / UnitsPerPixel + Screen.Size / 2;

    protected internal override void OnCreated()
    {
        if (SceneObject.Rect == null) SceneObject.Add<UiRect>();
    }

    protected internal override void OnEnabled() => Canvases.Add(this);

    protected internal override void OnDisabled() => Canvases.Remove(this);
}
