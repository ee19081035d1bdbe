namespace Tavrin.Services.Matching;

/// <summary>Who plays with whom.</summary>
static class TeamRules
{
    public static string TeamId(int index) => $"team{index + 1}";

    /// <summary>
    /// The team of each player, from their team keys in order of arrival. Equal keys stay together as far as a team
    /// holds them; those without one fill teams of their own or, with two sides, the smaller side.
    /// </summary>
    public static string[] Assign(IReadOnlyList<string> keys, int teamSize, bool hasTwoSides)
    {
        var players = Enumerable.Range(0, keys.Count);
        var parties = players.GroupBy(player => keys[player]).SelectMany(party => party.Chunk(hasTwoSides && party.Key == "" ? 1 : teamSize)).ToList();
        var teams = new string[keys.Count];
        if (!hasTwoSides)
        {
            foreach (var (index, party) in parties.Index())
                foreach (var player in party) teams[player] = TeamId(index);
            return teams;
        }

        int[] sizes = [0, 0];
        foreach (var party in parties.OrderByDescending(static party => party.Length))
        {
            var side = sizes[1] < sizes[0] ? 1 : 0;
            foreach (var player in party)
            {
                if (sizes[side] >= teamSize) side = 1 - side;
                sizes[side]++;
                teams[player] = TeamId(side);
            }
        }
        return teams;
    }
}
