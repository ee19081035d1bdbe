using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Sample;

/// <summary>A panel with text, a button and a turning model, and a sign that stands in the world.</summary>
static class Panels
{
    static readonly Color glass = Color.Of("#0E1A24B8");

    public static void Build()
    {
        var canvas = new SceneObject("canvas") { Layer = ELayer.UI };
        canvas.Add<Canvas>();

        var panel = Box("panel", canvas, glass, new(0, 1), new(320, -230), new(520, 340));
        Write("title", panel, "Camp 营地", 40, true, new(0, 120), new(460, 60));
        Write("text", panel, "A crate between widgets, drawn with its own depth.\n<color=#FFB23E>Amber</color> can be pressed.", 26, false, new(80, 20), new(300, 150));
        var button = Box("button", panel, Palette.Of("amber"), new(0.5f, 0), new(0, 60), new(220, 64));
        Write("label", button, "OK", 30, true, default, new(200, 50)).Color = Palette.Of("ink");

        var crate = new SceneObject("crate", panel);
        crate.Rect!.AnchoredPosition = new(-170, 10);
        crate.Transform.LocalScale = new(90);
        crate.Transform.LocalEuler = new(-20, 30, 0);
        crate.Add<MeshRenderer>().Mesh = Landscape.Crate();
        crate.Add<Turning>();

        var sign = new SceneObject("sign");
        sign.Add<Canvas>().IsWorld = true;
        sign.Rect!.Size = new(300, 90);
        sign.Transform.SetLocal(new(6.9f, 3.1f, 2), Maths.Euler(0, -145, 0), new(0.01f));
        var board = Box("board", sign, glass, new(0.5f), default, new(300, 90));
        Write("name", board, "Supplies", 48, true, default, new(280, 70));
    }

    static SceneObject Box(string name, SceneObject parent, Color color, Vector2 anchor, Vector2 at, Vector2 size)
    {
        var o = new SceneObject(name, parent);
        (o.Rect!.AnchorMin, o.Rect.AnchorMax, o.Rect.AnchoredPosition, o.Rect.SizeDelta) = (anchor, anchor, at, size);
        var image = o.Add<Image>();
        (image.Color, image.Corner) = (color, 8);
        return o;
    }

    static Text Write(string name, SceneObject parent, string value, float size, bool isBold, Vector2 at, Vector2 area)
    {
        var o = new SceneObject(name, parent);
        (o.Rect!.AnchoredPosition, o.Rect.SizeDelta) = (at, area);
        var text = o.Add<Text>();
        (text.Value, text.FontSize, text.IsBold, text.Align) = (value, size, isBold, EAlign.Center);
        return text;
    }
}
