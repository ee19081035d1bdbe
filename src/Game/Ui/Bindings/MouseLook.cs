using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Settings;

namespace Tavrin.Ui;

/// <summary>How the mouse turns the view. Neither the frame's time nor the window's size enters.</summary>
public static class MouseLook
{
    /// <summary>At a sensitivity of 1.</summary>
    public const float DegreesPerCount = 0.16f;

    /// <summary>A longer drag would count as a swipe, and turn farther.</summary>
    const float LongestStep = CharaController.SwipePixels - 1;

    /// <summary>Drags the control that a pointer holds, so far that the view follows the mouse.</summary>
    public static void Turn(KeyPointer pointer, Vector2 counts)
    {
        var sensitivity = GameSettings.Instance.SensitivitySetting;
        var (step, count) = ToDrag(counts, new(sensitivity.DragSensitivityX, sensitivity.DragSensitivityY));
        for (var i = 0; i < count; i++) pointer.Drag(step);
    }

    /// <summary>The drag that turns as far as the mouse has moved, in equal steps; none for no movement.</summary>
    /// <param name="degreesPerPixel">What a dragged pixel turns, to the side and upward.</param>
    public static (Vector2 Step, int Count) ToDrag(Vector2 counts, Vector2 degreesPerPixel)
    {
        if (counts == Vector2.Zero) return default;
        var drag = counts * DegreesPerCount / degreesPerPixel;
        var steps = Math.Max(1, (int)MathF.Ceiling(MathF.Abs(drag.X) / LongestStep));
        return (drag / steps, steps);
    }
}
