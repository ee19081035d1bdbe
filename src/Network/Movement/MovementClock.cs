using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// All movements are sent in the same frames, twelve times a second, so that they share their packets.
/// </summary>
static class MovementClock
{
    public const float Interval = 0.08f;

    static double next;
    static int frame = -1;
    static bool isDue;

    /// <summary>Counts the frames in which movements are sent.</summary>
    public static byte Number { get; private set; }

    static MovementClock() => Statics.OnReset(static () => (next, frame) = (0, -1));

    /// <summary>Whether movements are sent in this frame.</summary>
    public static bool IsDue
    {
        get
        {
            if (frame == Time.Frame) return isDue;
            frame = Time.Frame;
            isDue = Time.Real >= next;
            if (!isDue) return false;
            next = Math.Max(next + Interval, Time.Real);
            Number++;
            return true;
        }
    }
}
