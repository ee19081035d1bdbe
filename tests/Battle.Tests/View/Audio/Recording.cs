namespace Tavrin.Battle.Tests.Audio;

/// <summary>Some of the mixer's output, left and right in turn.</summary>
public sealed record Recording(float[] Samples)
{
    public float Peak => Samples.Max(MathF.Abs);

    /// <summary>The energy of one side.</summary>
    public float Left => Side(0).Sum(static sample => sample * sample);

    public float Right => Side(1).Sum(static sample => sample * sample);

    /// <summary>The part of the energy that lies in the highest tones.</summary>
    public float Brightness => Steps(Steps(Side(0))).Sum(static step => step * step) / Left;

    public static IEnumerable<float> Steps(IEnumerable<float> samples) => samples.Zip(samples.Skip(1), static (before, after) => after - before);

    IEnumerable<float> Side(int channel) => Samples.Where((_, i) => i % 2 == channel);
}
