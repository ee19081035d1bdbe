using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A wheel of eight choices in the middle of the screen, which is turned by dragging its button.</summary>
/// <param name="labels">Has a child for each sector.</param>
sealed class QuickWheel(WheelShape shape, UiRect button, UiRect handle, SceneObject wheel, UiRect dot, UiRect highlight, SceneObject labels)
{
    const float ButtonGrowth = 1.2f, ChosenScale = 1.2f;

    /// <summary>A finger that rests so long takes the wheel's centre along.</summary>
    const float RestSeconds = 0.1f;

    readonly Vector2 handleHome = handle.AnchoredPosition;
    Vector3 buttonScale;
    Vector2 home, centre, lastDragPos;
    double lastDragTime;
    int sector = WheelShape.NoSector;

    public bool IsDragged { get; private set; }

    public Text Label(int index) => labels.Child(index).GetInChildren<Text>(hidden: true)!;

    /// <summary>With nothing chosen.</summary>
    public void Show(bool isShown)
    {
        wheel.Active = isShown;
        dot.AnchoredPosition = Vector2.Zero;
        Choose(WheelShape.NoSector);
    }

    public void BeginDrag()
    {
        if (IsDragged) return;
        IsDragged = true;
        home = centre = lastDragPos = Canvas.WorldToScreen(button.Position);
        lastDragTime = Time.Real;
        buttonScale = button.LocalScale;
        button.LocalScale *= ButtonGrowth;
        handle.LocalScale = new(1 / ButtonGrowth);
        Show(true);
    }

    public void Drag(PointerEvent pointer)
    {
        if (!IsDragged) return;
        var radius = button.Height / 2;
        // For the mouse, a slow frame would look like a rest.
        if (pointer.PointerId < KeyPointer.FirstId) AgainCalculateCircleCenter(pointer.Position, radius);
        var drag = pointer.Position - centre;
        dot.AnchoredPosition = shape.DotAt(drag);
        handle.AnchoredPosition = handleHome + Maths.ClampLength(drag, radius);
        Choose(shape.SectorAt(drag));
    }

    /// <summary>Closes it, and gives the sector that was chosen.</summary>
    public int EndDrag()
    {
        var chosen = sector;
        if (IsDragged) button.LocalScale = buttonScale;
        IsDragged = false;
        handle.LocalScale = Vector3.One;
        handle.AnchoredPosition = handleHome;
        Show(false);
        return chosen;
    }

    void AgainCalculateCircleCenter(Vector2 pixel, float radius)
    {
        var fromHome = Vector2.Abs(pixel - home);
        if (Time.Real - lastDragTime > RestSeconds && MathF.Max(fromHome.X, fromHome.Y) > radius)
            centre = lastDragPos - Maths.Normalize(lastDragPos - centre) * radius;
        lastDragTime = Time.Real;
        lastDragPos = pixel;
    }

    void Choose(int chosen)
    {
        highlight.SceneObject.Active = chosen != WheelShape.NoSector;
        if (chosen == sector) return;
        Stress(sector, Color.White, 1);
        Stress(chosen, UiLook.Accent, ChosenScale);
        highlight.TurnTo(chosen * WheelShape.SectorDegrees);
        sector = chosen;
    }

    void Stress(int index, Color colour, float scale)
    {
        if (index == WheelShape.NoSector) return;
        Label(index).Color = colour;
        labels.Child(index).Transform.LocalScale = new(scale);
    }
}
