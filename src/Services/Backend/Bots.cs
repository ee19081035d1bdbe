using Tavrin.Net;
using Tavrin.Services.Lobby;
using Tavrin.Services.Matching;

namespace Tavrin.Services.Backend;

/// <summary>Makes the bots of one battle: each with a name, an outfit and motions of its own.</summary>
/// <param name="people">The profiles of those who play in it.</param>
sealed class Bots(Catalog catalog, Random random, List<Profile> people)
{
    const int Playing = 1, Spare = 2;

    static readonly string[] moods = ["Brisk", "Sly", "Jolly", "Grumpy", "Dizzy", "Bold", "Sleepy", "Lucky", "Rusty", "Tiny", "Salty", "Swift"];
    static readonly string[] birds = ["Wren", "Puffin", "Magpie", "Plover", "Finch", "Crow", "Gull", "Quail", "Robin", "Stork", "Coot", "Dodo"];

    readonly MultiAIDataRsp made = new() { AiDatas = [], AiTeamList = [] };
    readonly BotOutfits outfits = new(catalog, people.ConvertAll(static person => person.Outfits[person.Outfit]));
    readonly string[] names = [.. moods.SelectMany(static _ => birds, static (mood, bird) => $"{mood} {bird}")];

    /// <summary>
    /// In Survival, as many as are asked for, in teams of their own. With two sides the count does not matter: both are
    /// filled, and each human gets a spare bot to take his place.
    /// </summary>
    /// <param name="humanTeams">The team of each human.</param>
    public MultiAIDataRsp Make(MatchKind kind, int count, List<string> humanTeams)
    {
        random.Shuffle(names);
        if (kind.HasTwoSides)
        {
            foreach (var side in (string[])[TeamRules.TeamId(0), TeamRules.TeamId(1)])
            {
                var humans = Math.Min(humanTeams.Count(team => team == side), kind.TeamSize);
                AddTeam(side, kind, [.. Enumerable.Repeat(Playing, kind.TeamSize - humans), .. Enumerable.Repeat(Spare, humans)]);
            }
            return made;
        }
        var teams = Enumerable.Repeat(Playing, Math.Clamp(count, 1, kind.MostPlayers)).Chunk(kind.TeamSize);
        foreach (var (index, team) in teams.Index()) AddTeam($"bots{index + 1}", kind, team);
        return made;
    }

    void AddTeam(string teamId, MatchKind kind, int[] playerTypes) => made.AiTeamList!.Add(new AITeamInfo
    {
        TeamId = teamId,
        PlayerCount = playerTypes.Length,
        AiLevel = kind.BotLevel,
        Players = [.. playerTypes.Select(type => new AIPlayerBase { PlayerId = AddBot(), JoinTime = App.Util.getTimestamp(), PlayerType = type })],
    });

    /// <summary>Gives its id.</summary>
    string AddBot()
    {
        var number = made.AiDatas!.Count;
        var (sex, portrait, outfit) = outfits.Next();
        var plain = Profile.Plain(catalog, names[number % names.Length], sex);
        var profile = plain with { Portrait = portrait, Outfits = [outfit, .. plain.Outfits[1..]], Motions = [.. catalog.Motions.Where(_ => random.Next(2) == 0)] };
        var id = $"bot{number + 1}";
        made.AiDatas.Add(profile.ToBattleData(id));
        return id;
    }
}
