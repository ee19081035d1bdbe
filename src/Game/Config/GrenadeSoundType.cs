namespace Tavrin.Config;

/// <summary>A moment in the flight of a throwable, each with sounds of its own.</summary>
public enum GrenadeSoundType
{
    Fuze,
    Throwing,
    Missile,
    Blast,
}
