/*
 * Feeds plain numbers and ids to the rule classes and compares the answers, with no battle or
 * player set up. The weapon and rescue cases read rows of the game's configuration, so they depend
 * on its values as well as on the code. Most rows sit on or just beside a limit, where a changed
 * comparison would show first.
 */
using System.Numerics;
using Tavrin.Character;
using Tavrin.Config;

namespace Tavrin.Battle.Tests.Characters;

public sealed class RulesTests
{
    /// <summary>
    /// The upper limit belongs to the lower band: 20 is still band 0 and 20.5 is band 1. Zero has
    /// no band at all, and 0.5, between zero and 1, counts as band 1.
    /// </summary>
    [Theory]
    [InlineData(0, null), InlineData(0.5f, 1), InlineData(1, 0), InlineData(20, 0), InlineData(20.5f, 1)]
    [InlineData(60, 1), InlineData(60.5f, 2), InlineData(90, 2), InlineData(90.5f, 3)]
    public void Energy_falls_into_bands(float energy, int? band) => Assert.Equal(band, EnergyRules.Band(energy));

    /// <summary>
    /// A loss only cuts what lies above the new cap: 101 with a cap of 100 loses 1, not 50, and 40
    /// loses nothing. A gain raises health along with the cap, except at 0, which stays 0.
    /// </summary>
    [Theory]
    [InlineData(100, 50, 150, 150), InlineData(150, -50, 100, 100), InlineData(101, -50, 100, 100)]
    [InlineData(120, -500, 100, 100), InlineData(40, -50, 100, 40), InlineData(0, 50, 150, 0)]
    public void Losing_extra_health_takes_only_what_no_longer_fits(int health, int change, int newCap, int expected) =>
        Assert.Equal(expected, HealthRules.HealthAfterExtraChange(health, change, newCap));

    /// <summary>
    /// The last value is the limit: 60 + 30 would be 90 and stops at 80. At 90 he is already above
    /// it and is not pulled down. 15.5 counts as 16, so 40 becomes 56, and missing values change
    /// nothing.
    /// </summary>
    [Theory, InlineData(60, "2|30|80", 80), InlineData(40, "2|30|80", 70), InlineData(90, "2|30|80", 90), InlineData(40, "1|15.5|75", 56), InlineData(40, null, 40)]
    public void Healing_stops_at_its_limit(float health, string? values, int expected) =>
        Assert.Equal(expected, health + HealthRules.ChangeByBuff(health, 100, values?.Split('|')));

    /// <summary>
    /// Before the first downing there is no row. The fifth gets row 3, the last one, instead of
    /// running past the table.
    /// </summary>
    [Theory, InlineData(0, null), InlineData(2, 2), InlineData(5, 3)]
    public void The_last_rescue_row_holds_for_all_later_downings(int downings, int? row) =>
        Assert.Equal(row, HealthRules.RescueRow(Configs.Fall_Rescue, downings)?.Id);

    /// <summary>
    /// The downer also gets the kill when the victim's own side or nobody finished it. He doesn't
    /// when the last argument is true, when another team did it, or when no downer is known.
    /// </summary>
    [Theory]
    [InlineData("a", "a", false, true), InlineData("a", "a", true, false), InlineData("b", "a", false, false)]
    [InlineData("victim", "a", false, true), InlineData(null, "a", false, true), InlineData("a", null, false, false)]
    public void The_downer_gets_the_kill_unless_another_team_steals_it(string? killerTeam, string? downerTeam, bool same, bool toDowner) =>
        Assert.Equal(toDowner, KillCreditRules.GoesToDowner(killerTeam, downerTeam, "victim", same));

    /// <summary>
    /// The expected seconds already include the time rate of 0.5. For 10103001 the rounds left
    /// decide: empty it takes 1.7 seconds as a whole, with three left it goes by single rounds of
    /// 0.375.
    /// </summary>
    [Theory]
    [InlineData(10101001, 0, 1.2f, ReloadAnimType.Normal), InlineData(10101001, 3, 1, ReloadAnimType.Quick)]
    [InlineData(10103001, 0, 1.7f, ReloadAnimType.Normal), InlineData(10103001, 3, 0.375f, ReloadAnimType.Single)]
    [InlineData(10201001, 0, 0.225f, ReloadAnimType.Single)]
    public void A_reload_goes_by_the_gun_and_what_is_left_in_it(int gun, int rounds, float seconds, ReloadAnimType animation) =>
        Assert.Equal(new ReloadPlan(seconds, animation), ReloadPlan.For(Configs.Weapon[gun], rounds, timeRate: 0.5f));

    /// <summary>
    /// At (1.2, 1) the target is 1.56 away but about 50 degrees off, so the swing misses it and the
    /// burst doesn't. The burst even reaches 0.4 behind, though not 1. Somebody who is down is
    /// still hit at 2.2, beyond the reach of 2.
    /// </summary>
    [Theory]
    [InlineData(0, 1.9f, false, true, true), InlineData(0, 2.2f, false, false, false), InlineData(0, 2.2f, true, true, true)]
    [InlineData(1.2f, 1, false, false, true), InlineData(0, -1, false, false, false), InlineData(0, -0.4f, false, false, true)]
    public void A_burst_is_wider_than_a_swing(float x, float z, bool isDown, bool swing, bool burst)
    {
        Assert.Equal(swing, ShotRules.SwingReaches(new(x, 0, z), Vector3.UnitZ, isDown, reach: 2, degrees: 45));
        Assert.Equal(burst, ShotRules.BurstReaches(new(x, 0, z), Vector3.UnitZ, isDown, reach: 2, degrees: 45));
    }
}
