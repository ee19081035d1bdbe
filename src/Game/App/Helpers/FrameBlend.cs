using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>
/// Easings that were tuned as "this share of the rest, every frame" at 60 frames a second. Here they take the same
/// course at any frame rate.
/// </summary>
public static class FrameBlend
{
    public const float TunedRate = 60;

    /// <summary>The share of the rest to cover in this much time.</summary>
    public static float Share(float sharePerFrame, float seconds) => 1 - MathF.Pow(1 - Maths.Clamp01(sharePerFrame), seconds * TunedRate);

    /// <summary>The same for an easing that is given as a rate a second.</summary>
    public static float AtRate(float perSecond, float seconds) => Share(perSecond / TunedRate, seconds);
}
