/*
 * Lays out the line of keys at the bottom of the window, a dot and the sign in the world. Build
 * makes the sign before the WidgetPanel, whose input field writes into the sign's text, and hands
 * walker, dot and panel to Controls. The walker must have its figure by then, because WidgetPanel
 * reads it.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Sample;

/// <summary>What stands on the window: a line of keys and a panel of widgets. And a sign that stands in the world.</summary>
static class Panels
{
    const string Keys = "<color=#FFB23E>W A S D</color> walk   <color=#FFB23E>Shift</color> run   <color=#FFB23E>Space</color> jump   <color=#FFB23E>Right button</color> aim   "
        + "<color=#FFB23E>G</color> greet   <color=#FFB23E>C</color> another greeting   <color=#FFB23E>Tab</color> widgets   <color=#FFB23E>F1</color> figures   <color=#FFB23E>Alt</color> pointer";

    public static void Build(Walker walker)
    {
        var canvas = Widgets.NewCanvas();
        var line = Widgets.Panel(canvas, new(1560, 46));
        (line.Rect.AnchorMin, line.Rect.AnchorMax, line.Rect.AnchoredPosition) = (new(0.5f, 0), new(0.5f, 0), new(0, 40));
        var keys = Widgets.Label(line.SceneObject, Keys, 24);
        keys.Rect.Fill();
        keys.Align = EAlign.Center;

        // A corner of 5 on a square of 10 makes it round.
        var dot = Widgets.Panel(canvas, new(10));
        (dot.Color, dot.Corner) = (Color.White, 5);

        var sign = BuildSign(new(6.9f, 3.1f, 2), 215);
        canvas.Add<Controls>().Open(walker, dot.SceneObject, new WidgetPanel(canvas, walker, sign));
    }

    static Text BuildSign(Vector3 at, float yaw)
    {
        var sign = new SceneObject("sign");
        sign.Add<Canvas>().IsWorld = true;
        sign.Rect!.Size = new(300, 90);
        // At a scale of 0.01 the canvas of 300 by 90 is 3 by 0.9 units in the world.
        sign.Transform.SetLocal(at, Maths.Euler(0, yaw, 0), new(0.01f));
        var name = Widgets.Label(Widgets.Panel(sign, new(300, 90)).SceneObject, "Supplies", 48);
        name.Rect.Fill();
        (name.IsBold, name.Align) = (true, EAlign.Center);
        return name;
    }
}
