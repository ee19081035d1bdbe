namespace Tavrin.ContentBuilder.Sounds;

/// <summary>Takes away the tones above a cut, or those below it, by 6 decibels an octave for each of its stages.</summary>
sealed class SlopeFilter(Slide cut, int stages, bool takesHigh)
{
    readonly float[] slow = new float[stages];
    float share;

    /// <param name="done">From 0 at the beginning of the sound to 1 at its end.</param>
    public void Tune(float done) => share = 1 - MathF.Exp(-MathF.Tau * cut.At(done) / Track.Rate);

    public float Next(float value)
    {
        for (var i = 0; i < slow.Length; i++)
        {
            slow[i] += (value - slow[i]) * share;
            value = takesHigh ? slow[i] : value - slow[i];
        }
        return value;
    }
}
