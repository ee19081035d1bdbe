namespace Tavrin.Engine;

/// <summary>
/// What a routine may yield. Null waits for the next frame. A wait holds no running state, so many routines can
/// share one.
/// </summary>
public abstract class Wait
{
    /// <summary>Until the frame is drawn and sent.</summary>
    public static readonly Wait EndOfFrame = new FrameEnd();

    /// <summary>Scaled seconds; zero still gives up a frame.</summary>
    public static Wait Seconds(float seconds) => new Delay(seconds);

    /// <summary>Until a condition holds, asked once a frame from the next frame on.</summary>
    public static Wait Until(Func<bool> condition) => new Condition(condition);

    /// <summary>The scaled time at which a wait that begins now ends.</summary>
    internal virtual double Due => 0;

    internal virtual bool IsOver => true;

    internal sealed class FrameEnd : Wait;

    sealed class Delay(float seconds) : Wait
    {
        internal override double Due => Time.Now + seconds;
    }

    sealed class Condition(Func<bool> holds) : Wait
    {
        internal override bool IsOver => holds();
    }
}
