using Tavrin.Ai;
using Tavrin.Ui;

namespace Tavrin.Battle.Tests;

public sealed class AgainstRulesTests
{
    [Theory, InlineData(3, 0, 3f), InlineData(2, 3, 0.67f), InlineData(1, 8, 0.12f)]
    public void Kills_per_death_have_two_decimals_with_halves_to_even(uint kills, uint deaths, float expected) =>
        Assert.Equal(expected, AgainstRules.KillsPerDeath(kills, deaths));

    [Theory, InlineData(new[] { 2000, 2000, 1100 }, new[] { 1, 1, 3 }), InlineData(new[] { 1000, 1000, 1000 }, new[] { 1, 1, 2 })]
    public void Equal_neighbours_share_a_place(int[] scores, int[] places) => Assert.Equal(places, AgainstRules.Places(scores));

    [Theory]
    [InlineData("1|2|3", "35|40|25", 35, 1), InlineData("1|2|3", "35|40|25", 36, 2), InlineData("1|2|3", "35|40|25", 99, 3)]
    [InlineData("1|2|3", "35|40|25", 0, 4), InlineData("1|2|3", "35|40", 90, 3), InlineData("1|7", "50|50", 90, 3)]
    public void A_bots_level_is_drawn_by_weight_and_a_draw_that_meets_none_gives_the_next_key(string levels, string weights, int draw, int key) =>
        Assert.Equal(key, AgainstBotRules.DrawLevel([.. levels.Split('|').Select(int.Parse)], [.. weights.Split('|').Select(int.Parse)], draw));

    [Theory, InlineData(3, 30), InlineData(55, 25), InlineData(400, 21)]
    public void A_far_enemys_name_is_smaller(float metres, float size) => Assert.Equal(size, new AimNameSize(10, 100, 20, 30).FontSizeAt(metres));
}
