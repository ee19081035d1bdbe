/*
 * Starts small scripts that define the global tables Configs and ConfigKeys, then reads them back
 * through the typed Configs properties. Rows are turned into objects when a table is read, and
 * trouble on the way shows up either as errors collected by GameWorld or as an exception. Cells
 * given to ConfigOverrides replace single fields, both for this program and for the scripts. A
 * test therefore prepares its cells and scripts first and reads Configs afterwards.
 */
using Tavrin.Config;
using Tavrin.Game.Tests.Content;

namespace Tavrin.Game.Tests.Config;

public sealed class ScriptTablesTests
{
    [Fact]
    public void Rows_come_from_the_scripts_once_they_run()
    {
        Configs.cache = "*BattleMap^1^From the text^\n";
        Start("""
            Configs = { BattleMap = {
                [9] = { Id = 9, Name = "it's", MapSize = { 200, "100" }, LittleOffset = { 1.5 }, BlueReborns = { "a", 5 }, Unknown = 1 },
                [2] = { Id = 2 } } }
            ConfigKeys = { BattleMap = { 9, 2 } }
            """);

        // The order is that of ConfigKeys, 9 before 2, and row 1 from the text cache is gone.
        Assert.Equal([9, 2], Configs.BattleMap.Keys);
        var map = Configs.BattleMap[9];
        Assert.Equal("it's", map.Name);
        Assert.Equal([200, 100], map.MapSize);
        Assert.Equal([1.5f], map.LittleOffset);
        // Cells take the type of the field: the number 5 becomes "5" here, as the text "100"
        // became 100 above.
        Assert.Equal(["a", "5"], map.BlueReborns);
        // Fields that a row leaves out are zero, empty text or an empty array, not null.
        Assert.Equal((0, "", 0), (Configs.BattleMap[2].NameKey, Configs.BattleMap[2].Url, Configs.BattleMap[2].MapSize.Length));
    }

    [Fact]
    public void A_broken_field_costs_that_field_alone()
    {
        Start("Configs = { Emoticon = { 5, { Id = 2.5, Name = 'a' } }, HotZone = { { Id = 'x', Name = 'a' } } }");

        // The first row is the plain number 5, yet it keeps its key.
        Assert.Equal([1, 2], Configs.Emoticon.Keys);
        Assert.Equal((0, "a"), (Configs.Emoticon[2].Id, Configs.Emoticon[2].Name));
        Assert.Equal("a", Configs.HotZone[1].Name);
        Assert.Equal(6, GameWorld.TakeErrors().Count(error => error.Contains("config有错误:")));
    }

    [Fact]
    public void A_broken_key_ends_the_table_and_a_missing_table_is_empty()
    {
        Start("Configs = { Emoticon = { { Id = 1 }, x = { Id = 2 } }, AvatarTime = { ['5_1'] = { Time = 7 } } }");

        // The first read stops at the key x. The second one no longer throws and gives the row
        // that came before it.
        Assert.Throws<FormatException>(() => Configs.Emoticon);
        Assert.Equal([1], Configs.Emoticon.Keys);
        Assert.Equal(7, Configs.AvatarTime["5_1"].Time);
        Assert.Empty(Configs.HotZone);
        Assert.Equal("没有找到数据表:HotZone", Assert.Single(GameWorld.TakeErrors()));
    }

    [Fact]
    public void A_cell_that_is_tried_out_holds_for_the_scripts_too()
    {
        foreach (var cell in new[] { "BattleMap.9.Name=it's \"new\"", "BattleMap.9.MapSize=300|50", "AvatarTime.5_1.Time=8" }) Assert.True(ConfigOverrides.Add(cell));
        // The tables come with common/common, and the main script checks them itself: 300 + 50 =
        // 350.
        ScriptFiles.Start("""
            local map = Configs.BattleMap[9]
            assert(map.Name == 'it\'s "new"' and map.MapSize[1] + map.MapSize[2] == 350 and Configs.AvatarTime["5_1"].Time == 8)
            return { Start = function() end }
            """, ("common/common", "Configs = { BattleMap = { [9] = {} }, AvatarTime = { ['5_1'] = { Time = 7 } } }"));
    }

    [Theory, InlineData("BattleMap.9.Nmae=a"), InlineData("BattleMap.9.MapSize=wide"), InlineData("BattleMap.8.Name=a")]
    public void A_cell_that_cannot_be_tried_out_is_named_and_changes_nothing(string cell)
    {
        Start("Configs = { BattleMap = { [9] = { Id = 9, Name = 'b', MapSize = { 5 } } } }");
        // Add accepts the cell even though nothing fits it. The refusal shows only as an error,
        // after the table has been read.
        Assert.True(ConfigOverrides.Add(cell));
        Assert.Equal(("b", 5), (Configs.BattleMap[9].Name, Configs.BattleMap[9].MapSize.Single()));
        Assert.Contains("--set " + cell, Assert.Single(GameWorld.TakeErrors()));
    }

    static void Start(string tables) => ScriptFiles.Start(tables + " return { Start = function() end }");
}
