/*
 * Handles the keys for the panel, the figures and the greeting, and draws the figures with buttons
 * for the same actions. Each frame it also passes on state between the others: the walker's aiming
 * shows the dot, a focused input field holds the walker, and open panels free the mouse.
 */
using Tavrin.Engine;

namespace Tavrin.Sample;

/// <summary>The keys that don't move the figure, and a panel of figures about it.</summary>
public sealed class Controls : Component
{
    Walker walker = null!;
    WidgetPanel panel = null!;
    /// <summary>Marks the middle for who aims.</summary>
    SceneObject dot = null!;
    bool showsFigures;
    float frame;

    /// <summary>
    /// Has to be called before the first frame, since OnFrame uses all three without a null check.
    /// </summary>
    internal void Open(Walker who, SceneObject mark, WidgetPanel widgets) => (walker, dot, panel) = (who, mark, widgets);

    protected override void OnFrame()
    {
        // Moves a twentieth of the way to the latest frame time, so the rate shown doesn't jitter.
        // It starts from 0 and needs some dozens of frames to settle.
        frame = Maths.Lerp(frame, Time.RealDelta, 0.05f);
        if (Input.WasPressed(EKey.Tab)) panel.IsOpen = !panel.IsOpen;
        if (Input.WasPressed(EKey.F1)) showsFigures = !showsFigures;
        dot.Active = walker.IsAiming;
        walker.IsHeld = InputField.Focused != null;
        // The pointer is needed for the panel and for the buttons among the figures; holding the
        // left Alt key frees it at other times.
        Input.IsMouseCaptured = !panel.IsOpen && !showsFigures && !Input.IsDown(EKey.LeftAlt);
        // While someone types, G and C are letters and not commands. Tab and F1 are handled above
        // and work all the same.
        if (walker.IsHeld) return;
        if (Input.WasPressed(EKey.G)) walker.Figure.Greet();
        if (Input.WasPressed(EKey.C)) walker.Figure.SwapGreeting();
    }

    protected override void OnDebugGui()
    {
        if (!showsFigures) return;
        var animator = walker.Figure.Animator;
        using (DebugGui.Area(new Rect(-Canvas.Size.X / 2 + 20, Canvas.Size.Y / 2 - 240, 480, 220)))
        {
            DebugGui.Label($"{1 / frame:0} frames a second");
            DebugGui.Label($"{walker.Speed:0.0} m/s, {(walker.IsGrounded ? "on the ground" : "in the air")}");
            DebugGui.Label($"State {animator.NormalizedTime():0.00}, upper {animator.NormalizedTime(1):0.00}");
            DebugGui.Label($"Greeting: {animator.GetClip("Wave")?.Name}");
            using (DebugGui.Row())
            {
                if (DebugGui.Button("Greet")) walker.Figure.Greet();
                if (DebugGui.Button("Swap")) walker.Figure.SwapGreeting();
                // The label names what a click will bring: at a scale of 1 it reads "Slow motion"
                // and sets 0.2, and then "Normal speed" sets 1 again.
                if (DebugGui.Button(Time.Scale < 1 ? "Normal speed" : "Slow motion")) Time.Scale = Time.Scale < 1 ? 1 : 0.2f;
            }
        }
    }
}
