using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Net;

namespace Tavrin.Battle.Tests.Modes;

public sealed class SurvivalTests
{
    const string End = "SERVER_END_BATTLE";

    /// <param name="others">Humans in capitals, bots in small letters; a team of two is joined by "+". L is the host's player.</param>
    /// <param name="deaths">In order; those in one word fall in the same frame. The battle ends in the last word but one.</param>
    [Theory]
    [InlineData(1, "A B", "A B L")]
    [InlineData(1, "A B", "L AB -")]
    [InlineData(1, "A", "AL -")]
    [InlineData(1, "A x y", "L A x")]
    [InlineData(1, "x y", "x y L")]
    [InlineData(2, "L+A B+C", "B C A")]
    [InlineData(2, "L+A x+y z", "z A L x")]
    public void The_battle_ends_exactly_once_however_the_last_deaths_fall(int teamSize, string others, string deaths)
    {
        var (battle, players) = Start(teamSize, others);
        var trace = new EventTrace().Of(Events.SERVER_END_BATTLE, Events.CLIENT_END_BATTLE, Events.CLIENT_REQUEST_SETTLE_AND_ENTER_SETTLE).Of(Events.CLIENT_BATTLE_OVER);
        var frames = deaths.Split(' ');
        for (var i = 0; i < frames.Length; i++)
        {
            foreach (var name in frames[i].Trim('-')) players[name].CharDataOwner.Suicide();
            battle.Run(seconds: 0.2);
            Assert.Equal(i >= frames.Length - 2, battle.Manager.CurGameMode!.battleHasEnd);
        }
        Assert.Equal(ServerErrorCode.BattleHasEnd, battle.Manager.CurGameMode!.CheckClientCanConnectPlayer(TestBattle.PlayerId));
        TestBattle.RunUntil(() => !BattleSceneHelper.IsInBattleScene, "the scripts to leave for the result");
        battle.Run(seconds: 3.5);

        Assert.Equal([End, "CLIENT_END_BATTLE", "CLIENT_BATTLE_OVER SurvivalMode", "CLIENT_REQUEST_SETTLE_AND_ENTER_SETTLE"], trace.Lines);
        Assert.Single(battle.Backend.Posts, post => post.Path.EndsWith("/EndBattle"));
        Assert.EndsWith("/FinishBattle", battle.Backend.Posts[^1].Path);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void His_mates_read_who_leaves_but_not_he_himself(bool isWatching)
    {
        var (battle, players) = Start(teamSize: 2, "L+A B+C");
        if (isWatching)
        {
            battle.Player.CharDataOwner.Suicide();
            TestBattle.RunUntil(static () => CharacterManager.LocalIsWatchBattleState, "him to watch");
        }
        Leave(battle.Player);
        Leave(players['B']);
        Assert.Null(HudRig.FindView("FlowMsgView"));
        Leave(players['A']);
        Assert.NotNull(HudRig.FindView("FlowMsgView"));

        void Leave(CharacterNetCore player)
        {
            battle.Manager.CurGameMode!.TellThatHeHasLeft(player);
            battle.Run(seconds: 0.1);
        }
    }

    [Fact]
    public void A_battle_that_is_cleared_undecided_ends_then()
    {
        var (battle, _) = Start(teamSize: 1, "A");
        var trace = new EventTrace().Of(Events.SERVER_END_BATTLE);
        battle.Leave();
        Assert.Equal([End], trace.Lines);
    }

    [Fact]
    public void A_deserted_server_reports_the_battle_with_all_its_players()
    {
        var (battle, _) = Start(teamSize: 2, "L+A x");
        TavrinNetworkManager.Instance!.StopServer();
        var report = battle.Backend.Sent<BattleAllData>(ServerHttpManager.url_battleEnd).Single();
        Assert.Equal([2, 1], report.Teams!.Select(static team => team.Players!.Count));
    }

    [Fact]
    public void Whoever_has_left_the_deck_is_not_counted_unless_he_is_on_his_way_back_when_the_warm_up_ends()
    {
        var battle = TestBattle.Survival();
        CharacterNetCore[] leavers = [battle.AddPlayer("leaver"), battle.AddPlayer("waverer"), battle.AddPlayer("latest")];
        battle.AddPlayer("enemy");
        foreach (var leaver in leavers)
        {
            leaver.SyncNetComp.LeaveBattle();
            battle.GuestOf(leaver).Disconnect();
        }
        battle.AddPlayer("late");
        Assert.Equal(3, ((GameModeSurvival)battle.Manager.CurGameMode!).survivalCount);

        Assert.Equal(ServerErrorCode.OK, new Guest("session of waverer").Join("waverer"));
        battle.Begin().Run(seconds: 1);
        Assert.Equal(ServerErrorCode.OK, new Guest("session of latest").Join("latest"));
        battle.Run(seconds: 3);
        Assert.Equal([EStateType.Died, EStateType.Alive, EStateType.Alive], leavers.Select(static leaver => leaver.StateComp.CurStateType));
        Assert.Equal(5, ((GameModeSurvival)battle.Manager.CurGameMode!).survivalCount);
    }

    [Fact]
    public void The_last_five_are_offered_once_to_settle_when_the_fight_is_over_and_who_accepts_dies()
    {
        var (battle, players) = Start(teamSize: 1, "A t u v w x");
        // His client thinks for all of them, and is not asked in their place.
        foreach (var bot in "tuvwx") players[bot].Identity.AssignOwner(battle.Player.PlayedBy!);
        var trace = new EventTrace().Of(Events.Advance_BattleSettle_CS2L).Of(Events.STATEVIEW_UPDATE_SURVIVIL);
        TestBattle.Command(players['w'].SyncNetComp, "Cmd_FireEffect", 1);
        foreach (var bot in "tuv")
        {
            players[bot].CharDataOwner.Suicide();
            battle.Run(seconds: 0.2);
        }
        Assert.Equal(["STATEVIEW_UPDATE_SURVIVIL 6 7", "STATEVIEW_UPDATE_SURVIVIL 5 7", "STATEVIEW_UPDATE_SURVIVIL 4 7"], trace.Take());
        battle.Run(seconds: 9);
        Assert.Empty(trace.Lines);
        battle.Run(seconds: 2);
        Assert.Equal(["Advance_BattleSettle_CS2L"], trace.Take());
        Assert.DoesNotContain(battle.Backend.Posts, post => post.Path.EndsWith("/UpdateBattleData"));

        EventCenter.fire(Events.Advance_BattleSettle_L2CS);
        battle.Run(seconds: 0.05);
        Assert.Equal(EStateType.Died, battle.Player.StateComp.CurStateType);
    }

    [Fact]
    public void A_player_who_settles_on_his_own_does_not_settle_again_at_the_end()
    {
        var (battle, players) = Start(teamSize: 1, "A");
        var trace = new EventTrace().Of(Events.CLIENT_REQUEST_SETTLE_AND_ENTER_SETTLE).Of(Events.CLIENT_BATTLE_OVER);
        EventCenter.fire(Events.MAKE_PLAYER_SETTLE, battle.Player.PlayedBy!, true);
        battle.Run(seconds: 3.2);
        Assert.Equal(["CLIENT_BATTLE_OVER SurvivalMode", "CLIENT_REQUEST_SETTLE_AND_ENTER_SETTLE"], trace.Take());

        players['A'].CharDataOwner.Suicide();
        battle.Run(seconds: 0.2);
        Assert.Empty(trace.Lines);
    }

    [Fact]
    public void Humans_are_credited_the_whole_metres_that_they_walk_in_each_second()
    {
        var (battle, players) = Start(teamSize: 1, "A x");
        battle.Run(seconds: 1.5);
        for (var second = 0; second < 3; second++)
        {
            foreach (var name in "Ax") players[name].Transform.Position += new Vector3(1.8f, 0, 0);
            battle.Run(seconds: 1.1);
        }
        Assert.Equal((3, 0), (players['A'].CharDataOwner.MoveDistance, players['x'].CharDataOwner.MoveDistance));
    }

    [Fact]
    public void The_kill_feed_names_both_and_tells_nothing_of_an_unknown_victim()
    {
        var (battle, players) = Start(teamSize: 1, "A");
        var (me, other) = (battle.Player.NetId, players['A'].NetId);
        var trace = new EventTrace()
            .Of(Events.SEND_KILL_INFO, line => $"[{line.canFrontName}] [{line.canBackName}] {line.canDieType} {line.canWeaponId}")
            .Of(Events.CLIENT_AUDIO_TRIGGER_EVENT);
        EventCenter.fire(Events.SERVER_BATTLE_HURT_INFO, new BattleHurtInfo { attackNetID = me, hitNetID = other, dieType = KillDieType.HEAD_DOWN, weaponID = 7 });
        EventCenter.fire(Events.SERVER_BATTLE_HURT_INFO, new BattleHurtInfo { attackNetID = me, hitNetID = 9999 });
        EventCenter.fire(Events.SERVER_BATTLE_HURT_INFO, new BattleHurtInfo { hitNetID = other });
        battle.Run(seconds: 0.1);
        Assert.Equal(
            [
                "SEND_KILL_INFO [local] [A] HEAD_DOWN 7", $"CLIENT_AUDIO_TRIGGER_EVENT {me} DOWN_OTHER", $"CLIENT_AUDIO_TRIGGER_EVENT {other} BE_DOWN",
                "SEND_KILL_INFO [ ] [A] DIE 0", "CLIENT_AUDIO_TRIGGER_EVENT 0 KILL_OTHER", $"CLIENT_AUDIO_TRIGGER_EVENT {other} BE_KILL",
            ],
            trace.Lines);
    }

    static (TestBattle Battle, Dictionary<char, CharacterNetCore> Players) Start(int teamSize, string others)
    {
        var battle = TestBattle.Survival(teamSize);
        var players = new Dictionary<char, CharacterNetCore> { ['L'] = battle.Player };
        foreach (var team in others.Split(' '))
        {
            var teamId = team[0] == 'L' ? TestBattle.PlayerId : team;
            foreach (var name in team.Where(name => name is not ('+' or 'L')))
                players[name] = char.IsUpper(name) ? battle.AddPlayer($"{name}", teamId) : battle.AddBot($"{name}", teamId);
        }
        battle.Begin();
        foreach (var bot in players.Values.Where(player => !player.CharData.IsRealPlayer)) bot.StateComp.ChangeCharState(EStateType.Alive);
        return (battle, players);
    }
}
