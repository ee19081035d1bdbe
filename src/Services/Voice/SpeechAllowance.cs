namespace Tavrin.Services.Voice;

/// <summary>
/// Keeps a player to the pace of speech. A flood from him would fill the line of everybody in his round, and leave no room
/// there for their team mates' words.
/// </summary>
sealed class SpeechAllowance
{
    /// <summary>A second of speech, held up on its way.</summary>
    public const int MostFramesAtOnce = 50;
    /// <summary>A little more than a microphone makes.</summary>
    const double FramesPerSecond = 60;

    double frames = MostFramesAtOnce;
    TimeSpan lastTime;

    /// <summary>False for a frame that comes too soon.</summary>
    public bool Take(TimeSpan now)
    {
        frames = Math.Min(frames + (now - lastTime).TotalSeconds * FramesPerSecond, MostFramesAtOnce);
        lastTime = now;
        if (frames < 1) return false;
        frames--;
        return true;
    }
}
