/*
 * Turns the elapsed part of a tween's time into its progress, by formulas that start at 0 and end
 * at 1. The In curves are written out, and Out and InOut derive the others by mirroring them.
 * OutQuad has no case of its own: it shares the default with Unset and undefined numbers.
 */
namespace Tavrin.Engine;

/// <summary>The curves behind <see cref="EEase"/>.</summary>
public static class Eases
{
    /// <summary>Where a tween stands after a part of its time; both from 0 to 1.</summary>
    public static float Of(EEase ease, float t) => ease switch
    {
        EEase.Linear => t,
        EEase.InSine => Sine(t),
        EEase.OutSine => Out(Sine, t),
        EEase.InOutSine => InOut(Sine, t),
        EEase.InQuad => t * t,
        EEase.InOutQuad => InOut(static x => x * x, t),
        EEase.InCubic => t * t * t,
        EEase.OutCubic => Out(static x => x * x * x, t),
        EEase.InOutCubic => InOut(static x => x * x * x, t),
        EEase.InQuart => t * t * t * t,
        EEase.OutQuart => Out(static x => x * x * x * x, t),
        EEase.InOutQuart => InOut(static x => x * x * x * x, t),
        EEase.InBack => Back(t),
        EEase.OutBack => Out(Back, t),
        EEase.InOutBack => InOut(Back, t),
        EEase.InBounce => Bounce(t),
        EEase.OutBounce => Out(Bounce, t),
        EEase.InOutBounce => InOut(Bounce, t),
        _ => Out(static x => x * x, t),
    };

    /// <summary>
    /// Mirrors time and value: for the cubic, t = 0.25 gives 1 − 0.75³ ≈ 0.578.
    /// </summary>
    static float Out(Func<float, float> ease, float t) => 1 - ease(1 - t);

    static float InOut(Func<float, float> ease, float t) => t < 0.5f ? ease(t * 2) / 2 : 1 - ease(2 - t * 2) / 2;

    static float Sine(float t) => 1 - MathF.Cos(t * MathF.PI / 2);

    /// <summary>
    /// Dips below 0 first, to about −0.088 at t = 0.5, so the tween backs away before it advances.
    /// </summary>
    static float Back(float t) => t * t * (2.70158f * t - 1.70158f);

    /// <summary>Hops that grow toward the end.</summary>
    static float Bounce(float t)
    {
        t = 1 - t;
        // Neighbouring arcs meet where the result is 0. An input of 0.5 falls in the second arc
        // and gives about 0.234.
        var (center, floor) = t switch
        {
            < 1 / 2.75f => (0f, 0f),
            < 2 / 2.75f => (1.5f, 0.75f),
            < 2.5f / 2.75f => (2.25f, 0.9375f),
            _ => (2.625f, 0.984375f),
        };
        t -= center / 2.75f;
        return 1 - (7.5625f * t * t + floor);
    }
}
