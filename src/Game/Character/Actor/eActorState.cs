namespace Tavrin.Character;

/// <summary>How a character holds its body.</summary>
public enum eActorState : byte
{
    Stand = 0,
    Squat = 1,
    Prone = 2,
    Swimming = 3,
    /// <summary>Down, until somebody helps.</summary>
    Weak = 4,
    Drive = 5,
    Dead = 6,
}
