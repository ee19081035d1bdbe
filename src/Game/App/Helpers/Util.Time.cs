namespace Tavrin.App;

public static partial class Util
{
    /// <summary>The current local date and time.</summary>
    public static string getCurTimeStr() => DateTime.Now.ToString();

    /// <summary>Milliseconds since 1970, UTC.</summary>
    public static long getTimesMillitamp() => (long)Math.Round((DateTime.UtcNow - DateTime.UnixEpoch).TotalMilliseconds);
}
