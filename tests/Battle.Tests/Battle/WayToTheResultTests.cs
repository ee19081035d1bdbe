/*
 * Checks how a player gets from a running battle to his result, or to the lobby without one. The
 * constructor builds and begins a battle for every test, with the trace of settle requests already
 * listening. Tests then kill, quit or skip, and look for ResultView, for the reports that the
 * backend received and for the number of settle requests. The warm-up test leaves the prepared
 * battle first and makes its own.
 */
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Battle.Tests;

/// <summary>The host's player and a mate against two enemies, each alone. All are humans.</summary>
public sealed class WayToTheResultTests
{
    readonly TestBattle battle = TestBattle.Survival(teamSize: 2);
    readonly CharacterNetCore mate, enemy, last;
    readonly EventTrace results = new EventTrace().Of(Events.CLIENT_REQUEST_SETTLE_AND_ENTER_SETTLE);

    public WayToTheResultTests()
    {
        mate = battle.AddPlayer("mate", TestBattle.PlayerId);
        enemy = battle.AddPlayer("enemy");
        last = battle.AddPlayer("last");
        battle.Begin();
    }

    /// <summary>
    /// Looks at the HUD anew on each read, so it can be asked again after more time has passed.
    /// </summary>
    static bool HasResult => HudRig.FindView("ResultView") != null;

    [Theory]
    [InlineData("stops watching")]
    [InlineData("leaves by the menu while he watches")]
    [InlineData("leaves by the menu during his kill-cam")]
    [InlineData("leaves by the menu alive")]
    [InlineData("takes his result early")]
    public void Whoever_goes_is_sent_once_with_a_fresh_report(string way)
    {
        var isAlive = way.Contains("alive") || way.Contains("early");
        if (!isAlive)
        {
            battle.Player.CharDataOwner.Suicide();
            // Two seconds after the death the kill-cam is still running; after 5.5 he is watching
            // his mate.
            battle.Run(seconds: way.Contains("kill-cam") ? 2 : 5.5);
        }
        // The kill comes after the player's own death, so only a report made when he goes can
        // contain it. With "last" still alive the battle is not decided.
        Kill(enemy, by: mate);
        battle.Run(seconds: 0.5);
        if (way.Contains("menu")) HomeRig.Script("require('Battle').quit()");
        else if (way.Contains("early")) EventCenter.fire(Events.Advance_BattleSettle_L2CS);
        else HudRig.FindView("WatchBattleView/btnQuit")!.Get<Button>()!.Click();
        battle.Run(seconds: 0.5);

        Assert.True(HasResult && HudRig.FindView("WaitView") == null && HudRig.FindView("GazeKillerView") == null);
        // Only the latest report counts; its teams are flattened to find players by id.
        var players = battle.Backend.Sent<BattleAllData>(ServerHttpManager.url_updateBattleData)[^1].Teams!.SelectMany(static team => team.Players!).ToDictionary(static player => player.PlayerId!);
        Assert.Equal((1, true), (players["mate"].BattleData!.KillNum, players[TestBattle.PlayerId].EndTime > 0));
        // The wait gives a second settle request time to appear, which would break the single line
        // expected.
        battle.Run(seconds: 6);
        Assert.Single(results.Lines);
    }

    [Fact]
    public void When_both_of_a_duo_die_at_the_end_each_skips_for_himself_alone()
    {
        enemy.CharDataOwner.Suicide();
        battle.Player.CharDataOwner.Suicide();
        battle.Run(seconds: 1);
        Kill(mate, by: last);
        battle.Run(seconds: 0.5);
        // The mate skips his kill-cam. The host's own view must stay until he presses Space
        // himself.
        EventCenter.fire(Events.SERVER_SKIP_GAZE, mate.NetId);
        battle.Run(seconds: 0.5);
        Assert.NotNull(HudRig.FindView("GazeKillerView"));
        HudRig.Tap(EKey.Space, thenSeconds: 0.3);
        Assert.True(HasResult);
        Assert.Single(results.Lines);
    }

    [Fact]
    public void Who_leaves_the_warm_up_has_played_nothing()
    {
        battle.Leave();
        var warmUp = TestBattle.Survival();
        warmUp.Run(seconds: 1);
        HomeRig.Script("require('Battle').quit()");
        warmUp.Run(seconds: 0.3);
        Assert.True(warmUp.Manager.CurGameMode!.battleHasEnd);
        ((GameStatePreBattle)warmUp.Manager.StateManager.CurStateIns!).remainTime = 0;
        // With the time of the warm-up used up, the one who has quit must come to the lobby
        // instead of a battle.
        TestBattle.RunUntil(static () => !BattleSceneHelper.IsInBattleScene, "the lobby", seconds: 5);
        warmUp.Run(seconds: 1);
        Assert.False(HasResult);
        Assert.DoesNotContain(warmUp.Backend.Posts, static post => post.Path is ServerHttpManager.url_battleStart or ServerHttpManager.url_battleEnd);
    }

    [Fact]
    public void After_the_end_nobody_is_hurt_and_nobody_reads_who_leaves()
    {
        // With both enemies dead the host's team has won, so the battle is over before the next
        // kill is tried.
        foreach (var other in (CharacterNetCore[])[enemy, last]) Kill(other, by: mate);
        battle.Run(seconds: 1);
        Kill(battle.Player, by: enemy);
        battle.Manager.CurGameMode!.TellThatHeHasLeft(mate);
        battle.Run(seconds: 0.1);
        Assert.Equal((EStateType.Alive, null), (battle.Player.StateComp.CurStateType, HudRig.FindView("FlowMsgView")));
    }

    /// <summary>
    /// Strikes the victim down twice in a row without running frames of its own; callers run the
    /// battle afterwards to let the effects show.
    /// </summary>
    static void Kill(CharacterNetCore victim, CharacterNetCore by)
    {
        for (var i = 0; i < 2; i++) Arena.Fell(victim, by);
    }
}
