namespace Tavrin.Social;

/// <summary>What became of an advertisement.</summary>
public enum AdStatus
{
    SHOW_FAILED = 0,
    SHOW_SUCCESS = 1,
    /// <summary>Watched to its end and closed.</summary>
    SHOW_SUCCESS_CLOSE = 2,
}
