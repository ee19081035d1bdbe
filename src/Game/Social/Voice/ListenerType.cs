namespace Tavrin.Social;

/// <summary>Whom the speaker plays.</summary>
public enum ListenerType
{
    /// <summary>The team, and the others who are near.</summary>
    ALL_LISTENER,
    TEAM_LISTENER,
    MUTE,
}
