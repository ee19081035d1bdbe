using System.Numerics;
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.Home;

/// <summary>The words of a hint. Their panel stands on the control that is meant, or at a place of its own; they take the nearest place where they cover nothing.</summary>
public sealed class GuideBubble : Component
{
    /// <summary>What else is shown comes and goes, and their height follows the text.</summary>
    protected override void OnLateFrame()
    {
        if (Transform.Parent is not { } panel) return;
        var wanted = panel.Position.AsVector2() + Canvas.Size / 2;
        var place = HudTile.PlaceBeside(wanted, SceneObject.Rect!) - Canvas.Size / 2;
        Transform.Position = new(place, Transform.Position.Z);
    }
}
