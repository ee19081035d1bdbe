using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A box that opens beside a control. It takes the control's other side when the player's layout leaves it no room.</summary>
public sealed class Flyout : Component
{
    /// <summary>By axis: −1 while it is on the other side.</summary>
    Vector2 side = Vector2.One;

    protected override void OnLateFrame()
    {
        var box = SceneObject.Rect!;
        var control = (UiRect)box.Parent!;
        var hinge = OnCanvas(control, control.Area.Center);
        var centre = OnCanvas(box, box.Area.Center);
        var half = OnCanvas(box, box.Area.Max) - centre;
        var designed = (centre - hinge) * side;
        var (here, opposite) = (Overhang(hinge + designed), Overhang(hinge - designed));
        var wanted = new Vector2(opposite.X < here.X ? -1 : 1, opposite.Y < here.Y ? -1 : 1);
        if (wanted == side) return;

        var turn = wanted * side;
        var place = box.AnchoredPosition * turn;
        box.AnchorMin = box.AnchorMax = Mirror(box.AnchorMin);
        box.Pivot = Mirror(box.Pivot);
        box.AnchoredPosition = place;
        side = wanted;

        // Whole units, so that rounding turns no box that is in line with its control.
        Vector2 Overhang(Vector2 middle) => Vector2.Round(Vector2.Abs(LayoutRules.WayInside(middle, half, Canvas.Size)));

        Vector2 Mirror(Vector2 share) => (share - new Vector2(0.5f)) * turn + new Vector2(0.5f);
    }

    static Vector2 OnCanvas(UiRect rect, Vector2 point) => rect.TransformPoint(new(point, 0)).AsVector2() + Canvas.Size / 2;
}
