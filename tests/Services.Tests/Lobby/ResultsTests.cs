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
}
