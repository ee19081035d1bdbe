namespace Tavrin.Battle;

/// <summary>When a Survival battle is over, and when it nearly is.</summary>
public static class SurvivalRules
{
    const int FewSurvivorsSolo = 5;
    const int FewSurvivorsInTeams = 3;

    /// <param name="survivors">The downed among them.</param>
    /// <param name="teams">Those that still have a survivor.</param>
    public static bool IsDecided(bool isSolo, int survivors, int teams) => (isSolo ? survivors : teams) < 2;

    /// <summary>So few are left that they are offered to settle early.</summary>
    public static bool AreFewLeft(bool isSolo, int survivors) => survivors <= (isSolo ? FewSurvivorsSolo : FewSurvivorsInTeams);
}
