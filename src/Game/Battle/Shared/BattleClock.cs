using Tavrin.Engine;

namespace Tavrin.Battle;

/// <summary>
/// The time of day for a battle's report. Who lasts longest wins, so it only runs forward, also when the machine's clock
/// is set back meanwhile.
/// </summary>
public static class BattleClock
{
    static DateTimeOffset begin;
    static long beginStamp;

    static BattleClock()
    {
        Set();
        Statics.OnReset(static () => Use(TimeProvider.System));
    }

    /// <summary>Seconds since 1970, UTC.</summary>
    public static int Now => (int)Math.Round((begin + System.GetElapsedTime(beginStamp) - DateTimeOffset.UnixEpoch).TotalSeconds);

    /// <summary>What a clock on the player's wall shows.</summary>
    public static DateTimeOffset LocalTime => System.GetLocalNow();

    static TimeProvider System { get; set; } = TimeProvider.System;

    /// <summary>A battle begins, for which the machine's clock counts as it is now.</summary>
    public static void Set() => Use(System);

    internal static void Use(TimeProvider system)
    {
        System = system;
        (begin, beginStamp) = (system.GetUtcNow(), system.GetTimestamp());
    }
}
