/*
 * Checks the weighted draws that decide which loot appears: how many points of a building are
 * opened, which table row a weight stands for, and what boxes may hold. The draws are random, so
 * the tests either leave only one possible outcome or draw hundreds of times and check each
 * result. Both caches are shared singletons that the tests only read.
 */
using Tavrin.Config;
using Tavrin.World;

namespace Tavrin.Battle.Tests.World;

public sealed class GoodsDrawTests
{
    /// <summary>
    /// Half of three points is 1.5, which must round up to 2. Distinct keeps a point that was
    /// opened twice from counting as two.
    /// </summary>
    [Theory]
    [InlineData(RefreshEnable.A, 3)]
    [InlineData(RefreshEnable.B, 2)]
    [InlineData(RefreshEnable.C, 0)]
    [InlineData(RefreshEnable.E, 0)]
    public void The_percent_of_a_class_opens_so_many_of_three_points_rounded_up(RefreshEnable kind, int opened) =>
        Assert.Equal(opened, SurvivalGoodsConfigCache.CalcBuildingEnableCount(["a", "b", "c"], kind, [100, 50, 0]).Distinct().Count());

    [Fact]
    public void A_weight_belongs_to_the_row_at_its_place_and_no_weight_draws_nothing()
    {
        var cache = GoodsConfigCache.Instace;
        // ElementAt(5) is the sixth line of the file, while the only weight stands at index 4, so
        // one line precedes the rows.
        var fifthRow = File.ReadLines(Path.Combine(Repository.Root, "content", "Tables", "BattleItemRefresh.table")).ElementAt(5);

        Assert.Equal(fifthRow.Split('\t')[0], $"{Assert.Single(cache.RandomGoodsId(9, [0, 0, 0, 0, 5], 5).Distinct()).Id}");
        Assert.Empty(cache.RandomGoodsId(2, [0, 0], 0));
        // An empty draw is not silent: two errors must have been collected by now.
        Assert.Equal(2, GameWorld.TakeErrors().Count);
    }

    [Fact]
    public void A_box_draws_only_what_its_level_has_a_weight_for()
    {
        var cache = SurvivalGoodsConfigCache.Instace;

        Assert.All(cache.RandomGoodsIdByBoxLevel(200, BoxLevel.Level1), drawn => Assert.True(Configs.BattleItemRefresh[drawn.Id].BoxItemWeight1 > 0));
        Assert.All(cache.RandomGoodsIdByBoxLevel(200, BoxLevel.Level4), drawn => Assert.True(Configs.BattleItemRefresh[drawn.Id].BoxItemWeight4 > 0));
    }

    [Theory, InlineData(BoxLevel.Level1), InlineData(BoxLevel.Level2), InlineData(BoxLevel.Level3), InlineData(BoxLevel.Level4)]
    public void No_box_holds_single_cartridges(BoxLevel level)
    {
        var cache = SurvivalGoodsConfigCache.Instace;
        Assert.DoesNotContain(
            cache.RandomGoodsIdByBoxLevel(300, level).Concat(cache.RandomGoodsIdByTmmBuffWeigth(300)),
            static drawn => ItemConfigUtils.GetItemType(drawn.Id) == ItemType.Charger);
    }
}
