namespace Tavrin.ContentBuilder.Sounds;

/// <summary>Lets one band of tones through, and rings at its middle. It can be retuned while it runs.</summary>
struct BandFilter
{
    float step, damping, scale;
    float band, low;

    /// <param name="resonance">The middle of the band divided by its width.</param>
    public void Tune(float hertz, float resonance)
    {
        step = MathF.Tan(MathF.PI * MathF.Min(hertz / Track.Rate, 0.45f));
        damping = 1 / resonance;
        scale = 1 / (1 + step * (step + damping));
    }

    public float Next(float value)
    {
        var passed = scale * (band + step * (value - low));
        band = 2 * passed - band;
        low += 2 * step * passed;
        return passed * damping;
    }
}
