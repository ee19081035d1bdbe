namespace Tavrin.Character;

/// <summary>What kind of sound shows on the corner map.</summary>
public enum MapAudioType
{
    FOOT = 0,
    CAR = 1,
    FIRE = 2,
    SILENCE = 3,
}
