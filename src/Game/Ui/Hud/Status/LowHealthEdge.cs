using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The edge of the window beats like a heart for as long as the player has little health left.</summary>
public sealed class LowHealthEdge : Component
{
    const float BeatsPerSecond = 1.1f, LeastAlpha = 0.6f, MostAlpha = 1, FadeInSeconds = 0.5f;

    Image edge = null!;
    float age;

    protected override void OnCreated() => edge = Get<Image>()!;

    protected override void OnEnabled() => age = 0;

    protected override void OnFrame()
    {
        age += Time.Delta;
        var beat = MathF.Pow(MathF.Abs(MathF.Sin(age * BeatsPerSecond * MathF.PI)), 3);
        edge.SetAlpha(Maths.Lerp(LeastAlpha, MostAlpha, beat) * Maths.Clamp01(age / FadeInSeconds));
    }
}
