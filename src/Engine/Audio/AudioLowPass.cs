namespace Tavrin.Engine;

/// <summary>Beside the listener: muffles everything that is heard while it is enabled.</summary>
public sealed class AudioLowPass : Component
{
    /// <summary>Tones above this many hertz fade out.</summary>
    public float Cutoff = 5000;
    /// <summary>How much the tones at the cut-off stand out.</summary>
    public float Resonance = 1;

    protected internal override void OnLateFrame()
    {
        SoundMixer.LowPassCutoff = Cutoff;
        SoundMixer.LowPassResonance = Resonance;
    }

    protected internal override void OnDisabled() => SoundMixer.LowPassCutoff = 0;
}
