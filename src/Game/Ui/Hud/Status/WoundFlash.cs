using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The red edge of the window when the player is hit: the worse the wound, the redder, and most on the side that it came from. It fades in about a second.</summary>
public sealed class WoundFlash : Component
{
    public const float Seconds = 1;

    /// <summary>Even a scratch is seen, and a wound of this share of his health reddens it fully.</summary>
    const float LeastAlpha = 0.42f, FullShare = 0.6f;

    /// <summary>By so much of the window the frame moves away from the shooter, which brings more of his side into the picture. A bad wound is seen all around.</summary>
    const float ScratchShift = 0.17f, FullShift = 0.06f;

    Image edge = null!;
    float strength, age;

    /// <param name="share">Of all his health.</param>
    /// <param name="from">On the screen, 1 long; zero for a wound from nowhere.</param>
    public void Hit(float share, Vector2 from)
    {
        var badness = Maths.Clamp01(share / FullShare);
        var farther = MathF.Max(MathF.Abs(from.X), MathF.Abs(from.Y));
        var shift = farther == 0 ? Vector2.Zero : from / farther * Maths.Lerp(ScratchShift, FullShift, badness);
        Transform.LocalScale = new(1 + (2 * MathF.Max(MathF.Abs(shift.X), MathF.Abs(shift.Y))));
        // By its anchors, since nothing has a size yet when it is shown for the first time.
        (edge.Rect.AnchorMin, edge.Rect.AnchorMax) = (-shift, Vector2.One - shift);

        // One hit upon the other hurts more.
        strength = MathF.Min(1, MathF.Max(Alpha(), LeastAlpha) + ((1 - LeastAlpha) * badness));
        age = 0;
        edge.SetAlpha(Alpha());
    }

    protected override void OnCreated() => edge = Get<Image>()!;

    protected override void OnEnabled() => strength = 0;

    protected override void OnFrame()
    {
        age += Time.Delta;
        edge.SetAlpha(Alpha());
    }

    float Alpha()
    {
        var left = Maths.Clamp01(1 - (age / Seconds));
        return strength * left * (2 - left);
    }
}
