/*
 * Checks the lookups built on top of the config tables: default clothes, medicine by health,
 * sounds, battle constants and blueprint slots. Client puts a small set of tables into
 * Configs.cache and then runs the client set-up, in that order, because the set-up reads them. The
 * last two tests need no set-up and fill the cache themselves.
 */
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.Config;

public sealed class ConfigsHelperTests
{
    static ConfigsHelper Client(string tables = "")
    {
        // The raw string starts with an empty line, which parts its rows from those passed in. In
        // the clothes lists each item is a part and an id, and the broken items "5_x" and "oops"
        // don't keep "0_900" behind them from being read.
        Configs.cache = tables + """

            *GlobalBaseConfig^1^^4_1001|5_x|oops|0_900^
            *GlobalBaseConfig^2^^4_2001^
            *AudioSetting^5^Run^1^1^1^^0^0^1|0^100^0^0^^run_1|run_2|run_3
            *MeleeWeapon^9^301^1^9^Bat^0^0^^0^^^^^^0^swing^7^^0^1^1^1^1^1^1^1^0^1^45^0^0^0^^^^^0^1^^^
            *BattleConfig^47^^1|2^
            *BattleConfig^48^^3^
            *BattleConfig^49^^4^
            *BattleConfig^50^^5^
            """;
        ConfigsHelper.Instance.ClientInitConfigHelper();
        return ConfigsHelper.Instance;
    }

    [Fact]
    public void Clothes_at_the_start_go_by_part_and_sex()
    {
        var helper = Client();

        Assert.Equal((1001, 2001), (helper.GetDefaultPartAvatarID(AvatarPartType.topCloth, 1), helper.GetDefaultPartAvatarID(AvatarPartType.topCloth, 2)));
        // The second argument picks the row, 1 or 2. Row 2 names no base body, so the answer is 0.
        Assert.Equal((900, 0), (helper.GetDefaultPartAvatarID(AvatarPartType.baseBody, 1), helper.GetDefaultPartAvatarID(AvatarPartType.baseBody, 2)));
        Assert.Equal(0, helper.GetDefaultPartAvatarID(AvatarPartType.handWear, 1));
        // No sex is given here: 2001 counts although it comes from the second row, while 900
        // belongs to another part.
        Assert.True(helper.CheckAvatarShow(AvatarPartType.topCloth, 2001));
        Assert.False(helper.CheckAvatarShow(AvatarPartType.topCloth, 900));
    }

    [Fact]
    public void Medicine_goes_by_health()
    {
        var helper = Client();

        Assert.Equal(["1", "2"], helper.GetDrugRecommendationByValue(0.76f));
        // The upper bound is strict: 0.76 gives row 47, but exactly 0.75 already gives row 48. NaN
        // fails each comparison and ends up with the lowest group, row 50.
        Assert.Equal(["3", "3", "4", "5", "5"], new[] { 0.75f, 0.5f, 0.25f, 0.2f, float.NaN }.Select(health => Assert.Single(helper.GetDrugRecommendationByValue(health))));
        // Both values lie in one group and get the same list object, so a caller that changed it
        // would change it for later callers too.
        Assert.Same(helper.GetDrugRecommendationByValue(0.6f), helper.GetDrugRecommendationByValue(0.7f));
    }

    [Fact]
    public void Every_sound_of_a_list_is_picked()
    {
        var helper = Client("*Grenade^3^401^^0^1^^^0^^^0^fuze^11^throw^12^bounce^13^^14^1^1^1^1^1^1^1^1^1^1^^1^\n");

        Randoms.Seed(1);
        var picked = Enumerable.Range(0, 300).GroupBy(_ => helper.GetMoveSoundUrlById(5)).ToDictionary(sounds => sounds.Key!, sounds => sounds.Count());
        Assert.Equal(["run_1", "run_2", "run_3"], picked.Keys.Order());
        // Three sounds in 300 draws make about 100 each; the fixed seed keeps the counts the same
        // from run to run.
        Assert.All(picked.Values, count => Assert.InRange(count, 70, 130));

        Assert.Equal(("swing", null), (helper.GetMeleeWeaponSoundUrlByID(9), helper.GetMeleeWeaponSoundUrlByID(8)));
        Assert.Equal(("bounce", ""), (helper.GetGrenadePathById(3, GrenadeSoundType.Missile), helper.GetGrenadePathById(3, GrenadeSoundType.Blast)));
        // A value outside the enum is answered like Fuze, with 11.
        Assert.Equal([11, 12, 14, 11], new[] { GrenadeSoundType.Fuze, GrenadeSoundType.Throwing, GrenadeSoundType.Blast, (GrenadeSoundType)9 }.Select(type => helper.GetGrenadeSettingById(3, type)));

        Assert.Null(helper.GetMoveSoundUrlById(18));
        // A single error means that the unknown melee weapon 8 above was answered with null
        // silently, unlike the unknown move sound 18.
        Assert.Equal("返回了空置，ID为18", Assert.Single(GameWorld.TakeErrors()));
    }

    [Fact]
    public void Whoever_sets_up_first_decides()
    {
        Configs.cache = "*GlobalBaseConfig^1^^4_1001^\n";
        ConfigsHelper.Instance.ServerInitConfigHelper();
        ConfigsHelper.Instance.ClientInitConfigHelper();

        // After the server's set-up, the client's call leaves the medicine list empty, while the
        // clothes are there.
        Assert.Empty(ConfigsHelper.Instance.GetDrugRecommendationByValue(1));
        Assert.Equal(1001, ConfigsHelper.Instance.GetDefaultPartAvatarID(AvatarPartType.topCloth, 1));
    }

    [Fact]
    public void Battle_constants_are_lists_of_numbers()
    {
        Configs.cache = "*BattleConfig^1^^3|x|5^\n*BattleConfig^2^^0.5|-2|a^\n*BattleConfig^3^^^\n";

        Assert.Equal([3, 0, 5], BattleConfigUtils.GetConfigInt(1)!);
        // The two readers treat a broken item differently: GetConfigInt keeps its place with a 0,
        // GetBattleConfigInt leaves it out, so positions shift. For an unknown id the first
        // returns null and the second an empty list.
        Assert.Equal([3, 5], BattleConfigUtils.GetBattleConfigInt(1));
        Assert.Equal([0.5f, -2], BattleConfigUtils.GetBattleConfigFloat(2));
        Assert.Equal([0], BattleConfigUtils.GetConfigInt(3)!);
        Assert.Null(BattleConfigUtils.GetConfigInt(9));
        Assert.Empty(BattleConfigUtils.GetBattleConfigInt(9));
    }

    [Fact]
    public void A_slot_is_found_by_its_blueprint()
    {
        Configs.cache = "*BluePrintSetting^1^7^3^^0^5^0^^0\n*BluePrintSetting^2^7^4^^0^6^0^^0\n";

        // Both rows share blueprint 7, so the slot number 4 decides, and both numbers have to
        // match.
        Assert.Equal(6, ConfigHelper.getBluePrintSettingCfg(7, 4)?.SortOrder);
        Assert.Null(ConfigHelper.getBluePrintSettingCfg(7, 5));
        Assert.Null(ConfigHelper.getBluePrintSettingCfg(8, 4));
    }
}
