using System.Numerics;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The one box that tells about an item, beside the control that asks for it.</summary>
public static class ShowTips
{
    const string path = "Assets/GameAssets/UI/Prefab/common/TipsBox.prefab";

    static UiRect? tipBoxRec;

    static ShowTips() => Statics.OnReset(() => tipBoxRec = null);

    public static void ShowItemTips(UiRect root, int id)
    {
        if (tipBoxRec.IsAlive()) tipBoxRec.SetParent(root, keepLocal: true);
        else tipBoxRec = ResHelper.LoadGameObject(path, root)?.Rect;
        if (tipBoxRec == null) return;
        tipBoxRec.AnchoredPosition = Vector2.Zero;
        CalculateTipsPosition(root, tipBoxRec);
    }

    /// <summary>Right of the control and down from its top, unless the screen ends there.</summary>
    public static void CalculateTipsPosition(UiRect root, UiRect tipBoxRec)
    {
        var place = Canvas.WorldToScreen(root.Position) * Canvas.UnitsPerPixel;
        var screen = Canvas.Size;
        var at = tipBoxRec.AnchoredPosition;
        if (place.X + tipBoxRec.Width + root.Width / 2 < screen.X) at.X = root.Width;
        else if (place.X > tipBoxRec.Width + root.Width / 2) at = new(-tipBoxRec.Width, -at.Y);
        if (place.Y - (tipBoxRec.Height - root.Height / 2) < 0) at.Y = tipBoxRec.Height - root.Height;
        else if (place.Y + root.Height / 2 < screen.Y) at.Y = 0;
        tipBoxRec.AnchoredPosition = at;
    }
}
