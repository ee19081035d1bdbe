using System.Globalization;

namespace Tavrin.App;

/// <summary>Helpers for everybody. Scripts see all of them, so each name stays.</summary>
public static partial class Util
{
    /// <summary>The beginning of 1970, UTC, in local time.</summary>
    static readonly DateTime oriTime = DateTime.UnixEpoch.ToLocalTime();

    /// <summary>The current local date and time.</summary>
    public static string getCurTimeStr() => DateTime.Now.ToString();

    /// <summary>Whole seconds since 1970, UTC.</summary>
    public static string getUtcDateTime() => ((long)SinceEpoch.TotalSeconds).ToString(CultureInfo.InvariantCulture);

    /// <summary>Seconds since 1970, UTC, rounded.</summary>
    public static string getTimestampStr() => Math.Round(SinceEpoch.TotalSeconds).ToString(CultureInfo.InvariantCulture);

    /// <inheritdoc cref="getTimestampStr"/>
    public static int getTimestamp() => (int)Math.Round(SinceEpoch.TotalSeconds);

    /// <summary>Milliseconds since 1970, UTC.</summary>
    public static long getTimesMillitamp() => (long)Math.Round(SinceEpoch.TotalMilliseconds);

    /// <summary>The days between two timestamps.</summary>
    public static double GetTimeSpanDay(int startTime, int endTime) => ((double)endTime - startTime) / 86400;

    /// <summary>The local time of a timestamp. With <paramref name="local"/> the zone is added once more, as the scripts expect.</summary>
    public static DateTime UtcToDateTime(uint second, bool local)
    {
        var time = oriTime.AddSeconds(second);
        return local ? time + TimeZoneInfo.Local.GetUtcOffset(DateTime.UtcNow) : time;
    }

    /// <summary>The local date of a timestamp, "2020-01-31".</summary>
    public static string FormatToDate(int stamp) => oriTime.AddSeconds(stamp).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    /// <summary>The local time of day on a clock of 12 hours: 105 at five past one, by day and by night.</summary>
    public static int GetTimeIntHHMM()
    {
        var now = DateTime.Now;
        return (now.Hour + 11) % 12 * 100 + 100 + now.Minute;
    }

    static TimeSpan SinceEpoch => DateTime.UtcNow - DateTime.UnixEpoch;
}
