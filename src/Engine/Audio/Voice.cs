namespace Tavrin.Engine;

/// <summary>
/// A clip that is running. The main thread sets how it sounds; whoever moves it on, the mixer's thread or the
/// frame, is the only one to write its place.
/// </summary>
sealed class Voice
{
    public required AudioClip Clip;
    public bool Loops;
    /// <summary>Loudness on the left and right, which the mixer glides to.</summary>
    public float Left, Right;
    /// <summary>Speed through the clip.</summary>
    public float Pitch = 1;
    public volatile bool IsPaused;
    public volatile bool HasEnded;
    /// <summary>In samples of one channel.</summary>
    public double Position;

    /// <summary>It has a place in the mixer, which moves it on.</summary>
    public bool IsMixed;

    /// <summary>How much it would be missed: sounds die away, so one counts less the nearer it is to its end.</summary>
    public float Weight => IsPaused || HasEnded ? 0 : (Left + Right) * (Loops ? 1 : 1 - (float)(Position / Math.Max(1, Clip.Frames)));

    /// <summary>Moves on without a sound.</summary>
    public void Skip(double seconds)
    {
        if (IsPaused || HasEnded) return;
        Position += seconds * Clip.Rate * Pitch;
        if (Position < Clip.Frames) return;
        if (Loops && Clip.Frames > 0) Position %= Clip.Frames;
        else HasEnded = true;
    }
}
