namespace Tavrin.Lobby;

/// <summary>How much a player may choose. All screens offer as much, and a server takes no more into a battle.</summary>
public static class PlayerLimits
{
    public const int LettersOfName = 16, LettersOfTeamCode = 12;
    public const int Outfits = 4, PassiveSkills = 3;
}
