using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// A finger that a key moves. Its events go straight to a control, without a hit test and without a drag distance,
/// so it also reaches what is faded out or covered.
/// </summary>
/// <param name="number">Tells it from the other key pointers, from 0.</param>
public sealed class KeyPointer(int number)
{
    /// <summary>Ids below it belong to fingers.</summary>
    public const int FirstId = 100;

    readonly PointerEvent e = new() { PointerId = FirstId + number };

    /// <summary>The control that it holds down; null when it is lifted.</summary>
    public SceneObject? Held => e.Pressed;

    /// <summary>How far it has been dragged since it went down, in pixels.</summary>
    public Vector2 Offset => e.Position - e.PressPosition;

    /// <summary>Whether a control is shown, not scaled to nothing and not switched off. Its alpha does not count.</summary>
    public static bool CanPress([NotNullWhen(true)] SceneObject? control) =>
        control.IsAlive() && control.ActiveInScene && control.Transform.WorldScale is { X: not 0, Y: not 0 } && control.Get<Control>() is null or { IsUsable: true };

    /// <summary>Down, up and click; false when the control refuses.</summary>
    public bool Tap(SceneObject? control)
    {
        if (!Press(control)) return false;
        Release();
        return true;
    }

    /// <summary>Goes down on the middle of a control, after letting go of the last one; false when it refuses.</summary>
    public bool Press(SceneObject? control)
    {
        Release(clicks: false);
        if (!CanPress(control)) return false;
        e.Target = e.Pressed = control;
        e.Camera = UiCamera.Current;
        var middle = control.Rect?.Area.Center ?? Vector2.Zero;
        e.Position = e.PressPosition = Canvas.WorldToScreen(control.Transform.TransformPoint(new(middle, 0)));
        e.Delta = Vector2.Zero;
        Pointers.Send<IPointerDown>(control, e, static (l, e) => l.OnPointerDown(e));
        return true;
    }

    /// <summary>Drags what it holds by some pixels.</summary>
    public void Drag(Vector2 delta)
    {
        if (Held is not { } control) return;
        e.Position += delta;
        e.Delta = delta;
        if (!e.IsDragging)
        {
            e.IsDragging = true;
            Pointers.Send<IBeginDrag>(control, e, static (l, e) => l.OnBeginDrag(e));
        }
        Pointers.Send<IDrag>(control, e, static (l, e) => l.OnDrag(e));
    }

    /// <summary>Lets go. A control that was hidden meanwhile still hears of it, but is not clicked.</summary>
    public void Release(bool clicks = true)
    {
        if (Held is not { } control) return;
        Pointers.Send<IPointerUp>(control, e, static (l, e) => l.OnPointerUp(e), hiddenToo: true);
        if (clicks && CanPress(control)) Pointers.Send<IPointerClick>(control, e, static (l, e) => l.OnPointerClick(e));
        if (e.IsDragging) Pointers.Send<IEndDrag>(control, e, static (l, e) => l.OnEndDrag(e), hiddenToo: true);
        e.IsDragging = false;
        e.Target = e.Pressed = null;
    }
}
