using System.Numerics;

namespace Tavrin.Engine;

/// <summary>The size of the window in pixels, also where there is none.</summary>
public static class Screen
{
    static Screen() => Statics.OnReset(() => Resize(1280, 720));

    public static int Width { get; private set; } = 1280;
    public static int Height { get; private set; } = 720;
    public static Vector2 Size => new(Width, Height);

    public static event Action? Resized;

    /// <summary>The window reports its size here; tests choose one.</summary>
    public static void Resize(int width, int height)
    {
        if (width <= 0 || height <= 0 || (width == Width && height == Height)) return;
        (Width, Height) = (width, height);
        Resized?.Invoke();
    }
}
