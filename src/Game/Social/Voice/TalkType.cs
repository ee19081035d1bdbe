namespace Tavrin.Social;

/// <summary>Where the microphone goes. The two "down" types talk only while its button is held.</summary>
public enum TalkType
{
    ALL_TALK,
    TEAM_TALK,
    MUTE,
    ALL_DOWN_TALK,
    TEAM_DOWN_TALK,
}
