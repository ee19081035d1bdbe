namespace Tavrin.Character;

/// <summary>What a confused character does unasked.</summary>
public enum eBaffleAct
{
    Squat = 0,
    Prone = 1,
    Jump = 2,
}
