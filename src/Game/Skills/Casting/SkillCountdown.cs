namespace Tavrin.Skills;

/// <summary>
/// A cooldown that a client counts down in ticks. It keeps what is left of a frame for the next tick, which a repeating
/// timer would drop: at 30 frames a second that would make a cooldown a third longer than the server's.
/// </summary>
public sealed class SkillCountdown
{
    const float TickMilliseconds = 100;

    float sinceTick;

    public float RemainingMilliseconds { get; private set; }

    /// <summary>A tick has found nothing left.</summary>
    public bool IsOver { get; private set; }

    public void Start(float milliseconds)
    {
        RemainingMilliseconds = milliseconds;
        sinceTick = 0;
        IsOver = false;
    }

    /// <returns>Whether a tick has passed.</returns>
    public bool Advance(float milliseconds)
    {
        sinceTick += milliseconds;
        var hasTicked = sinceTick >= TickMilliseconds;
        for (; sinceTick >= TickMilliseconds; sinceTick -= TickMilliseconds)
        {
            IsOver = RemainingMilliseconds <= 0;
            RemainingMilliseconds = MathF.Max(0, RemainingMilliseconds - TickMilliseconds);
        }
        return hasTicked;
    }
}
