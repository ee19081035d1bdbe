using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Swells and shrinks without end, to catch the eye.</summary>
public sealed class UiPulse : Component
{
    const float BeatsPerSecond = 1.2f;

    /// <summary>By what share of its size.</summary>
    public float Growth = 0.06f;

    protected override void OnFrame() => Transform.LocalScale = new(1 + Growth * MathF.Abs(MathF.Sin((float)Time.Now * BeatsPerSecond * MathF.PI)));
}
