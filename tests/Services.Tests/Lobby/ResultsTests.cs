using Tavrin.Net;
using Tavrin.Services.Backend;

namespace Tavrin.Services.Tests.Lobby;

public sealed class ResultsTests
{
    /// <param name="ends">When each team of a Survival ended; 0 while it lives. The first is the player's.</param>
    [Theory]
    [InlineData("100 90 110", 2)]
    [InlineData("110 90 100", 1)]
    [InlineData("0 0 0 90", 3)]        // he asks while others still fight
    [InlineData("110 110 110 90", 3)]  // all humans have left, and nobody has won
    [InlineData("100 100 110", 2)]
    public void A_place_is_won_only_against_those_who_ended_earlier(string ends, int place)
    {
        var teams = ends.Split(' ').Select(static (end, i) => new BattleTeamModel { TeamId = $"{i}", Players = [new() { PlayerId = $"p{i}", EndTime = int.Parse(end) }] });
        Assert.Equal(place, Results.Of("p0", new BattleAllData { Teams = [.. teams] }, isEnd: true, static id => id)!.Summary.BattleSummary.Rank);
    }

    [Theory, InlineData(ERivalryResult.victory, 1), InlineData(ERivalryResult.loss, 2), InlineData(ERivalryResult.draw, 0)]
    public void A_drawn_Team_battle_gives_no_place_and_who_was_replaced_by_a_bot_hears_its_end_too(ERivalryResult end, int place)
    {
        var player = new BattlePlayeModel { PlayerId = "p", RivalryBattleRecode = new() { RivalryResult = end } };
        var report = new BattleAllData { Teams = [new() { TeamId = "t", Players = [player] }] };
        foreach (var id in new[] { "p", "replaced" })
            Assert.Equal(place, Results.Of(id, report, isEnd: true, static id => id, leftTeam: "t")!.Summary.BattleSummary.Rank);
        Assert.Null(Results.Of("replaced", report, isEnd: false, static id => id, leftTeam: "t"));
    }

    [Fact]
    public void The_winner_has_lived_as_long_as_the_battle_has_lasted()
    {
        // The server reports that he lives on for ten seconds.
        var winner = new BattlePlayeModel { PlayerId = "p", BeginTime = 1000, EndTime = 1310 };
        var report = new BattleAllData { EndTime = 1300, Teams = [new() { TeamId = "t", Players = [winner] }] };
        Assert.Equal(1300, Results.Of("p", report, isEnd: true, static id => id)!.Summary.BattleSummary.Players[0].EndTime);
    }
}
