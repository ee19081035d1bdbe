namespace Tavrin.Battle;

/// <summary>Who somebody in the kill feed is to the player who reads it.</summary>
public enum KillSide
{
    Other,
    Team,

    /// <summary>Himself, or whom he watches.</summary>
    Own,
}
