namespace Tavrin.Character;

/// <summary>What a hit did to a character.</summary>
public enum HitOutcome
{
    /// <summary>It was refused, or took no health.</summary>
    Nothing,
    Hurt,
    Downed,
    Killed,
}
