namespace Tavrin.Engine;

/// <summary>A second-order filter that takes the high tones out of one channel.</summary>
struct LowPass
{
    float cutoff, resonance;
    float b0, b1, a1, a2;
    float x1, x2, y1, y2;

    /// <summary>Keeps the cut-off below what the rate can carry.</summary>
    public void Set(float hertz, float q, int rate)
    {
        if (hertz == cutoff && q == resonance) return;
        (cutoff, resonance) = (hertz, q);
        var w = 2 * MathF.PI * Math.Clamp(hertz, 10, rate * 0.49f) / rate;
        var alpha = MathF.Sin(w) / (2 * MathF.Max(0.1f, q));
        var a0 = 1 + alpha;
        b1 = (1 - MathF.Cos(w)) / a0;
        b0 = b1 / 2;
        a1 = -2 * MathF.Cos(w) / a0;
        a2 = (1 - alpha) / a0;
    }

    public float Next(float x)
    {
        var y = b0 * x + b1 * x1 + b0 * x2 - a1 * y1 - a2 * y2;
        (x2, x1, y2, y1) = (x1, x, y1, y);
        return y;
    }
}
