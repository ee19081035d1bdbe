using System.Numerics;

namespace Tavrin.Engine.Tests;

/// <summary>A canvas in a window of 1170 × 540 pixels, so that a pixel is two canvas units.</summary>
static class UiWorld
{
    public static SceneObject NewCanvas()
    {
        Screen.Resize(1170, 540);
        return Widgets.NewCanvas();
    }

    public static Image Box(string name, SceneObject parent, Vector2 at, Vector2 size)
    {
        var image = new SceneObject(name, parent).Add<Image>();
        (image.Rect.Size, image.Rect.AnchoredPosition) = (size, at);
        return image;
    }

    /// <summary>Moves a pointer to a place on the canvas, counted from its centre, and lets a frame pass.</summary>
    public static void Point(float x, float y, bool isDown, int id = 0)
    {
        Input.FeedPointer(id, Canvas.WorldToScreen(new(x, y, 0)), isDown);
        GameWorld.RunFrames(1);
    }

    public static void Near(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < 0.01f, $"expected {expected}, got {actual}");
}
