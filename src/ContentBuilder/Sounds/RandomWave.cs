namespace Tavrin.ContentBuilder.Sounds;

/// <summary>Noise and grains, the same ones for each seed.</summary>
struct RandomWave(int seed)
{
    uint state = (uint)seed * 2654435761 + 1;
    float grainPhase, grain;

    /// <summary>From −1 to 1.</summary>
    public float NextNoise()
    {
        state = state * 1664525 + 1013904223;
        return (int)state / (float)int.MaxValue;
    }

    /// <summary>One click in each round of the phase, at a random moment of it. Most are faint.</summary>
    public float NextGrain(float phase, float step)
    {
        var isNewRound = phase <= step;
        if (isNewRound)
        {
            grainPhase = 0.5f + 0.5f * NextNoise();
            grain = NextNoise();
            grain *= MathF.Abs(grain);
        }
        return phase >= grainPhase && phase - step < grainPhase ? grain : 0;
    }
}
