namespace Tavrin.Character;

/// <summary>Whose kill it is, when one player downed the victim and another finished him.</summary>
public static class KillCreditRules
{
    /// <summary>
    /// The downer gets the kill, unless he finished the victim himself or a third team stole it. A team is null for
    /// somebody who is not in the battle.
    /// </summary>
    public static bool GoesToDowner(string? killerTeam, string? downerTeam, string victimTeam, bool killerIsDowner)
    {
        if (downerTeam == null || killerIsDowner) return false;
        return killerTeam == null || killerTeam == downerTeam || killerTeam == victimTeam;
    }
}
