using System.Numerics;

namespace Tavrin.Engine;

/// <summary>The size of the window in pixels, also where there is none.</summary>
public static class Screen
{
    static Screen() => Statics.OnReset(() =>
    {
        Resize(1280, 720);
        Dpi = 96;
        IsFull = false;
    });

    public static int Width { get; private set; } = 1280;
    public static int Height { get; private set; } = 720;
    public static Vector2 Size => new(Width, Height);

    /// <summary>Dots an inch. The window tells.</summary>
    public static float Dpi { get; set; } = 96;

    /// <summary>The window fills its monitor. The window follows this.</summary>
    public static bool IsFull { get; set; }

    /// <summary>Places the window without a frame: left, top, width and height in pixels. The window sets it.</summary>
    public static Action<int, int, int, int>? WindowPlacer { get; set; }

    /// <summary>False without a window.</summary>
    public static bool PlaceWindow(int left, int top, int width, int height)
    {
        WindowPlacer?.Invoke(left, top, width, height);
        return WindowPlacer != null;
    }

    /// <summary>The window reports its size here; tests choose one.</summary>
    public static void Resize(int width, int height)
    {
        if (width <= 0 || height <= 0 || (width == Width && height == Height)) return;
        (Width, Height) = (width, height);
    }
}
