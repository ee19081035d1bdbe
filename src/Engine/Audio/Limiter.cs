namespace Tavrin.Engine;

/// <summary>Turns the whole stream down just before it would pass the ceiling, and slowly up again, so that many sounds at once don't crackle.</summary>
struct Limiter
{
    const float Ceiling = 0.95f;
    /// <summary>Samples of both channels over which the gain glides, and by which it looks ahead.</summary>
    const int Stride = 64;
    /// <summary>The part of the reduction that is left after a stride: it is gone in about a third of a second.</summary>
    const float Release = 0.994f;

    /// <summary>1 less the gain.</summary>
    float reduction;

    public void Apply(Span<float> samples)
    {
        // Nothing has looked ahead into the first stride.
        reduction = MathF.Max(reduction, ReductionFor(samples[..Math.Min(Stride, samples.Length)]));
        for (var first = 0; first < samples.Length; first += Stride)
        {
            var rest = samples[first..];
            var goal = MathF.Max(reduction < 0.001f ? 0 : reduction * Release, ReductionFor(rest[..Math.Min(2 * Stride, rest.Length)]));
            var count = Math.Min(Stride, rest.Length);
            for (var i = 0; i < count; i++) rest[i] *= 1 - float.Lerp(reduction, goal, (float)i / count);
            reduction = goal;
        }
    }

    static float ReductionFor(ReadOnlySpan<float> samples)
    {
        var peak = Ceiling;
        foreach (var sample in samples) peak = MathF.Max(peak, MathF.Abs(sample));
        return 1 - Ceiling / peak;
    }
}
