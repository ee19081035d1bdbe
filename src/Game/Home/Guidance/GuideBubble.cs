using System.Numerics;
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.Home;

/// <summary>Keeps the words of a hint on the screen and off the crosshair, wherever the window's shape or the player's layout has put their control.</summary>
public sealed class GuideBubble : Component
{
    /// <summary>From the middle of the screen, in canvas units.</summary>
    static readonly Vector2 clearHalf = new(120, 50);

    /// <summary>Its height follows its text, and is known only once that is laid out.</summary>
    protected override void OnLateFrame()
    {
        var half = SceneObject.Rect!.Size / 2;
        var wanted = Transform.Position.AsVector2();
        var centre = wanted + LayoutRules.WayInside(wanted + Canvas.Size / 2, half, Canvas.Size);
        var reach = half + clearHalf;
        if (Vector2.LessThanAll(Vector2.Abs(centre), reach)) centre.X = MathF.CopySign(reach.X, centre.X);
        // The whole panel moves, since the next hint places that anew.
        if (centre != wanted) Transform.Parent?.Position += new Vector3(centre - wanted, 0);
    }
}
