namespace Tavrin.View;

/// <summary>Which of the player's volume settings a track follows.</summary>
public enum AudioVolumeType
{
    MAIN = 1,
    BGM = 2,
    VIEW = 3,
    EFFECT = 4,
}
