namespace Tavrin.Character;

/// <summary>Where somebody walks, seen from where he faces.</summary>
public enum MoveDirection
{
    Forward = 0,
    Back = 1,
    Flank = 2,
}
