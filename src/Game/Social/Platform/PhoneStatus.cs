namespace Tavrin.Social;

/// <summary>What happened to the phone's screen.</summary>
public enum PhoneStatus
{
    SCREEN_ON = 0,
    SCREEN_OFF = 1,
    /// <summary>Unlocked.</summary>
    USER_PRESENT = 2,
}
