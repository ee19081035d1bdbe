namespace Tavrin.Social;

/// <summary>Events carry the player's id, so none is written to the log.</summary>
public static class DotLogger
{
    public static void LogEvent<T>(string eventName, IReadOnlyDictionary<string, T> dic, string prefix) { }
}
