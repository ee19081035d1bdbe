using System.Numerics;

namespace Tavrin.Engine;

/// <summary>The canvases that are shown, and what there is to draw of them.</summary>
public static class Canvases
{
    static readonly List<Canvas> shown = [];
    static readonly List<Canvas> screenRoots = [];
    static readonly List<Canvas> world = [];
    static readonly UiPainter painter = new();
    static bool isOrderStale, isPictureStale;
    static float fittedUnits;

    static Canvases() => Statics.OnReset(() =>
    {
        shown.Clear();
        MarkChanged();
    });

    /// <summary>Everything that the window shows on top of the cameras' pictures. It is the same list in every frame.</summary>
    public static UiDrawList DrawList => painter.DrawList;

    /// <summary>The canvases that stand in the world, each with a <see cref="Canvas.DrawList"/> of its own.</summary>
    public static IReadOnlyList<Canvas> World => world;

    /// <summary>Adds the widgets that are shown in the window and in the world, in the order of drawing.</summary>
    public static void ListShown(List<ShownWidget> widgets)
    {
        painter.List(widgets);
        foreach (var canvas in world) canvas.Painter.List(widgets);
    }

    /// <summary>Calls <see cref="MarkChanged"/>; one delegate for all listeners.</summary>
    internal static Action Changed { get; } = MarkChanged;

    /// <summary>Something looks different or lies elsewhere. Without it, the lists of the last frame stay as they are.</summary>
    internal static void MarkChanged() => isOrderStale = isPictureStale = true;

    internal static void Add(Canvas canvas)
    {
        shown.Add(canvas);
        MarkChanged();
    }

    internal static void Remove(Canvas canvas)
    {
        shown.Remove(canvas);
        MarkChanged();
    }

    /// <summary>Once a frame, before drawing.</summary>
    internal static void Update()
    {
        Arrange();
        // Where the glyph atlas has no room left, it starts anew and marks the picture again: a second round
        // mends the meshes that were built before.
        var isNew = isPictureStale;
        for (var round = 0; round < 2 && isPictureStale; round++)
        {
            isPictureStale = false;
            painter.Draw();
            foreach (var canvas in world) canvas.Painter.Draw();
        }
        DebugGui.Draw(painter.DrawList, isNew);
    }

    /// <summary>The topmost widget under a pixel that takes hits, in the window first, then in the world.</summary>
    internal static Graphic? Hit(Vector2 screen, out Camera? camera)
    {
        Arrange();
        camera = UiCamera.Current;
        if (DebugGui.Covers(screen)) return null;
        if (painter.Hit(screen, null) is { } found) return found;
        foreach (var canvas in world)
        {
            if (!canvas.Camera.IsAlive() || canvas.Painter.Hit(screen, canvas.Camera) is not { } inWorld) continue;
            camera = canvas.Camera;
            return inWorld;
        }
        return null;
    }

    /// <summary>Sizes, layouts and the order of drawing, as they are now.</summary>
    static void Arrange()
    {
        FitWindow();
        Layouts.Update();
        if (!isOrderStale) return;
        isOrderStale = false;
        screenRoots.Clear();
        world.Clear();
        foreach (var canvas in shown)
        {
            if (canvas.IsWorld) world.Add(canvas);
            else if (canvas.IsRoot) screenRoots.Add(canvas);
        }
        painter.Begin();
        foreach (var canvas in screenRoots) painter.Add(canvas);
        painter.End();
        foreach (var canvas in world)
        {
            canvas.Painter.Begin();
            canvas.Painter.Add(canvas);
            canvas.Painter.End();
        }
    }

    static void FitWindow()
    {
        var (size, unitsPerPixel) = (Canvas.Size, Canvas.UnitsPerPixel);
        if (unitsPerPixel != fittedUnits)
        {
            // Glyphs are made for the pixels of the window.
            fittedUnits = unitsPerPixel;
            UiAtlas.Shared.Restart();
        }
        foreach (var canvas in shown)
        {
            if (canvas.IsWorld || !canvas.IsRoot || canvas.SceneObject.Rect is not { } rect || rect.Size == size) continue;
            rect.Size = size;
            rect.Position = Vector3.Zero;
        }
        UiCamera.Fit();
    }
}
