using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Draws the eye to a number that has changed.</summary>
static class TextShake
{
    const float SwingsPerSecond = 10;

    /// <summary>Writes the text, and lets its size swing out.</summary>
    public static void ShakeTo(this Text text, string value, float seconds)
    {
        text.Value = value;
        var node = text.Transform;
        Tweens.Kill(node);
        Tweens.Value(0, 1, seconds, part => node.LocalScale = new(1 + (1 - part) * MathF.Abs(MathF.Sin(part * seconds * SwingsPerSecond * MathF.PI))), node)
            .SetEase(EEase.Linear);
    }
}
