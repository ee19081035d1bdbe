/*
 * Builds the sample scene, sends key and mouse input, and waits until the walker or the panel
 * shows the expected state. Each check is a chain of such steps, where a wait must succeed before
 * the next input goes out. A wait's text names the problem if its condition is not met.
 */
using System.Globalization;
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;
using Tavrin.Sample;

namespace Tavrin.WindowChecks;

/// <summary>Plays the sample like a player would: with keys and mouse, in its window.</summary>
static class SampleChecks
{
    public static readonly (string Name, Action<DesktopHost> Check)[] All =
    [
        ("the traveller walks, runs and jumps", Moves),
        ("a button of the sample's panel greets", ButtonGreets),
    ];

    static void Moves(DesktopHost host)
    {
        var walker = SampleScene.Build();
        // The start position is taken only once he stands, so that settling on the ground does not
        // count as walking.
        Checks.Wait(() => walker.IsGrounded && walker.Figure.Animator.IsInState("Idle"), "he does not stand");
        var start = walker.Transform.Position;
        Checks.Press("keydown", "w");
        Checks.Wait(() => Vector3.Distance(walker.Transform.Position, start) > 1, "W does not move him");
        // Both bounds are exclusive. Running is told apart by a speed above 4, so the two ranges
        // cannot overlap.
        Stage.Expect(walker.Speed is > 1 and < 2, $"he walks at {walker.Speed} m/s");
        Stage.Expect(walker.Figure.Animator.IsInState("Move"), "his legs stand still");
        Checks.Press("keydown", "shift");
        Checks.Wait(() => walker.Speed > 4, "Shift does not make him run");
        Checks.Press("key", "space");
        Checks.Wait(() => walker.Figure.Animator.IsInState("Base.Air.Jump"), "Space does not make him jump");
        Checks.Wait(() => walker.Figure.Animator.IsInState("Land"), "he does not come down");
        // Both keys have been held since their keydown, so he can only come to rest after this.
        Checks.Press("keyup", "shift", "keyup", "w");
        Checks.Wait(() => walker.Speed < 0.1f && walker.Figure.Animator.IsInState("Idle"), "he does not stop");
    }

    static void ButtonGreets(DesktopHost host)
    {
        var walker = SampleScene.Build();
        Checks.Press("key", "Tab");
        Checks.Wait(static () => Scenes.FindComponents<Button>().Count > 0 && !Input.IsMouseCaptured, "Tab does not open the panel");
        FrameLoop.RunFrame(0.016);
        var at = Canvas.WorldToScreen(Scenes.FindComponents<Button>()[0].Transform.Position);
        // WorldToScreen counts Y from the bottom and the mouse from the top, hence the flip: on a
        // screen 240 high, Y 200 becomes 40.
        Checks.Press("mousemove", "--window", "%1", Pixel(at.X), Pixel(Screen.Height - at.Y), "mousedown", "1");
        // The release waits until the engine has seen the press, so the two arrive as separate
        // steps of a click.
        Checks.Wait(static () => Input.Pointers[0].IsDown, "no button went down");
        Checks.Press("mouseup", "1");
        Checks.Wait(() => walker.Figure.Animator.IsInState("Greet", 1), "the button does nothing");

        static string Pixel(float value) => ((int)value).ToString(CultureInfo.InvariantCulture);
    }
}
