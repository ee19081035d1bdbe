/*
 * Checks who holds the five places of each team in the against mode when players come late, leave,
 * lose the line or stand idle, and what becomes of their records. A test sets its ConfigOverrides
 * before it builds the battle, adds guests, and calls Begin to get past the warm-up. Coming back
 * takes a create message and then a connect request. Several tests send these apart and run time
 * between them, to look at the battle while the guest is still loading. Records are kept in
 * playerDatas by NetId, so they have to follow when a place changes hands.
 */
using System.Numerics;
using Tavrin.Ai;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Battle.Tests;

public sealed class AgainstRosterTests
{
    /// <summary>
    /// Asks the server's registry, so it turns false once the character is taken out, even though
    /// the test still holds the object.
    /// </summary>
    static bool IsIn(CharacterNetCore player) => CharacterManager.GetCharacterServer(player.NetId) != null;

    [Theory, InlineData(2), InlineData(0)]
    public void Both_teams_are_filled_to_five_even_one_that_nobody_has_joined(int enemies)
    {
        TestBattle.Against(mates: 1, enemies, spares: 6).Begin();
        Assert.Equal((5, 5), (TestBattle.Team(TestBattle.PlayerId).Count, TestBattle.Team(TestBattle.Enemies).Count));
        // An empty team must log this error, and the filling must still succeed. With two enemies
        // it must not appear.
        Assert.Equal(enemies == 0, GameWorld.TakeErrors().Any(static error => error.Contains("队伍数量==1")));
    }

    [Fact]
    public void From_three_two_one_on_no_newcomer_makes_a_team_six()
    {
        var battle = TestBattle.Against();
        Assert.Equal(ServerErrorCode.OK, Ask("late"));
        TestBattle.RunUntil(() => battle.Manager.CurrState == eGameState.GameStateAgainstBattle, "the countdown");
        // The state has changed but battleHasBegin is still false, so the countdown alone has to
        // shut out the newcomer. A player who is already in the battle still gets OK.
        Assert.Equal((false, ServerErrorCode.BattleHasBegin, ServerErrorCode.OK), (battle.AgainstMode.battleHasBegin, Ask("late"), Ask(TestBattle.PlayerId)));

        ServerErrorCode Ask(string player) => battle.AgainstMode.CheckClientCanCreatePlayer(new CreatePlayerMessage { PlayerID = player });
    }

    /// <summary>
    /// Both ways of leaving must end alike: a bot under a new NetId carries on the leaver's record,
    /// and the leaver's character is gone.
    /// </summary>
    [Theory, InlineData("quits"), InlineData("stays away")]
    public void A_bot_takes_over_the_record_of_a_leaver_who_cannot_come_back(string he)
    {
        // Gives a disconnected player five seconds to return.
        ConfigOverrides.Add("MPConfig.21.Para=5");
        var battle = TestBattle.Against(enemies: 4);
        var leaver = battle.AddPlayer("leaver", TestBattle.Enemies);
        battle.Begin();
        AgainstScoreTests.Kill(TestBattle.Team(TestBattle.PlayerId)[1], leaver);
        var index = battle.AgainstMode.playerDatas[leaver.NetId].index;

        if (he == "quits")
        {
            TestBattle.Command(leaver.Get<CharConnectCtrlAgainst>()!, "Cmd_clientQuiteBattle");
        }
        else
        {
            // Each time he has as long to come back.
            battle.GuestOf(leaver).Disconnect();
            battle.Run(4);
            var back = new Guest("session of leaver");
            back.Join("leaver", TestBattle.Enemies);
            back.Disconnect();
            // Together the two absences last 8.5 seconds, more than the five allowed, so he is
            // still in just because his return started the time anew. The next 1.2 seconds bring
            // the second absence to 5.7 and he is removed.
            battle.Run(4.5);
            Assert.True(IsIn(leaver));
            battle.Run(1.2);
        }
        battle.Run(1.5);

        // The bot that steps in is added at the end of the team's list.
        var heir = TestBattle.Team(TestBattle.Enemies)[^1];
        var record = battle.AgainstMode.playerDatas[heir.NetId];
        // The one kill was made by the leaver before he went, so it shows that the bot got his
        // record and not a fresh one.
        Assert.Equal((false, index, 1u), (heir.CharData.IsRealPlayer, record.index, record.killNum));
        Assert.True(heir is { StateComp.CurStateType: EStateType.Alive, CharDataOwner.disableMove: false, Transform.Position.X: > 40 });
        // Two teams of five: the record moved to the new NetId, and no copy stays under the old
        // one.
        Assert.Equal(10, battle.AgainstMode.playerDatas.Count);
        Assert.False(leaver.Identity.IsSeenByLocalClient);
        // Once he is removed there is no character to connect to, so a connect request alone is
        // refused. The next test sends a create message first.
        Assert.Equal(ServerErrorCode.NotConnectBeforeBattleStart, battle.AgainstMode.CheckClientCanConnectPlayer("leaver"));
    }

    [Fact]
    public void A_leaver_comes_back_to_his_record_and_number_in_a_bots_place_as_often_as_he_likes()
    {
        var battle = TestBattle.Against(enemies: 4);
        var leaver = battle.AddPlayer("leaver", TestBattle.Enemies);
        battle.Begin();
        foreach (var victim in TestBattle.Team(TestBattle.PlayerId).Skip(1).Take(3)) AgainstScoreTests.Kill(victim, leaver);
        battle.AgainstMode.DebugAddPlayerAssist(TestBattle.Enemies, leaver.NetId);
        AgainstScoreTests.Kill(leaver, by: battle.Player);
        var figures = Figures();
        // Three kills to one death make a ratio of 3. The number is not fixed here, so it is
        // compared with itself, and the loop then checks that it stays the same.
        Assert.Equal((figures.Number, 3u, 1u, 1u, 3, 1, 1), figures);

        for (var times = 0; times < 3; times++)
        {
            TestBattle.Command(leaver.Get<CharConnectCtrlAgainst>()!, "Cmd_clientQuiteBattle");
            battle.Run(1);
            // Four bots from the start and the one in his place make five. The place stays open to
            // him, while a stranger is refused.
            Assert.Equal((5, ServerErrorCode.OK), (TestBattle.Team(TestBattle.Enemies).Count(static bot => !bot.CharData.IsRealPlayer), MayJoin("leaver")));
            Assert.Equal(ServerErrorCode.BattleHasBegin, MayJoin("stranger"));

            // A bot plays while he loads.
            var back = new Guest("session of leaver");
            Assert.Equal(ServerErrorCode.OK, back.Ask(back.CreateMessage("leaver", TestBattle.Enemies)));
            battle.Run(1);
            // The create message alone must not push the bot out, or the team would be one short
            // while he loads.
            Assert.All(TestBattle.Team(TestBattle.Enemies), static bot => Assert.False(bot.CharData.IsRealPlayer));
            Assert.Equal(ServerErrorCode.OK, back.Ask(new RequestConnectPlayerMessage("leaver")));
            battle.Run(1);
            // He returns as another character with another NetId. Figures reads this variable, so
            // it has to be set before the comparison below, which then looks up the record under
            // the new id.
            leaver = back.Connection.PlayerObject!.Get<CharacterNetCore>()!;
            Assert.Equal(1, leaver.teamModel!.GetTeamMemberData(leaver.NetId)!.PersonNumber);
            Assert.Equal((5, 10, figures), (TestBattle.Team(TestBattle.Enemies).Count, battle.AgainstMode.playerDatas.Count, Figures()));
            Assert.True(leaver is { StateComp.CurSubStateType: ESubStateType.Invincible, CharDataOwner.disableMove: false, CharData.isOffline: false, Transform.Position.X: > 40 });
        }
        // A fourth kill after three returns shows that new kills are added to the old ones, in the
        // record as well as in the character's own counters.
        AgainstScoreTests.Kill(TestBattle.Team(TestBattle.PlayerId)[1], leaver);
        // What the banner of his kill says.
        Assert.Equal(4, leaver.CharDataOwner.headKillNum + leaver.CharDataOwner.normalKillNum);
        battle.AgainstMode.EndAsItStands();
        // Single also demands that he is reported once, with no second entry for the bots that
        // stood in for him.
        var report = battle.Backend.Sent<BattleAllData>(ServerHttpManager.url_battleEnd).Single().Teams!.SelectMany(static team => team.Players!).Single(static each => each.PlayerId == "leaver");
        Assert.Equal((4, 1), (report.RivalryBattleRecode!.KillNum, report.RivalryBattleRecode.DeathNum));

        ServerErrorCode MayJoin(string player) => battle.AgainstMode.CheckClientCanCreatePlayer(new CreatePlayerMessage { PlayerID = player });

        (uint Number, uint Kills, uint Assists, uint Deaths, float PerDeath, int Rank, int RankInTeam) Figures()
        {
            var record = battle.AgainstMode.playerDatas[leaver.NetId];
            return (record.index, record.killNum, record.assistNum, record.deadNum, record.kd, record.rank, record.teamRank);
        }
    }

    [Fact]
    public void Who_was_matched_and_loads_longer_than_the_warm_up_gets_a_bots_place()
    {
        const int Playing = 1, Spare = 2;
        ConfigOverrides.Add("BattleModel.1003.PreBattleTime=1");
        // Team1 has four bots and ann. Team2 has four bots and a place for "late", who has not
        // connected when the one-second warm-up ends, so the spare bot fills it and all five are
        // bots.
        _ = new DedicatedServer(new() { ["1"] = new("ann", "team1"), ["2"] = new("late", "team2") }, "1003-13",
            [.. Enumerable.Repeat(("team1", Playing), 4), .. Enumerable.Repeat(("team2", Playing), 4), ("team2", Spare)]);
        List<RemoteGuest> guests = [new("ann", "1", "team1")];
        RemoteGuest.RunUntil(guests, static () => BattleHelper.GetNetManager<BattleManager>()?.CurGameMode is { battleHasBegin: true }, "the battle to begin");
        Assert.Equal(5, TestBattle.Team("team2").Count(static bot => !bot.CharData.IsRealPlayer));

        guests.Add(new("late", "2", "team2"));
        // Waits for the connection to own the character, since the character may be there before
        // it is played.
        RemoteGuest.RunUntil(guests, () => guests[1].Character?.PlayedBy != null, "his character");
        Assert.Equal((5, 4), (TestBattle.Team("team2").Count, TestBattle.Team("team2").Count(static bot => !bot.CharData.IsRealPlayer)));
        Assert.True(guests[1].Character is { StateComp.CurStateType: EStateType.Alive, CharDataOwner.disableMove: false });
        guests.ForEach(static each => each.Dispose());
    }

    [Fact]
    public void Who_leaves_the_warm_up_or_lies_dead_when_he_goes_comes_back_alive_and_is_reborn_as_ever()
    {
        var battle = TestBattle.Against(enemies: 4);
        var leaver = battle.AddPlayer("leaver", TestBattle.Enemies);
        GoAndComeBack();
        battle.Begin();
        Assert.True(IsIn(leaver) && leaver is { StateComp.CurStateType: EStateType.Alive, CharDataOwner.disableMove: false });
        // Each pass kills him twice, once before he leaves and once after he is back, so the
        // deaths must read 2, 4 and 6. The second death has to end in an ordinary rebirth.
        for (var deaths = 1; deaths < 4; deaths++)
        {
            AgainstScoreTests.Kill(leaver, by: battle.Player);
            GoAndComeBack();
            // The variable is not set anew after the return, so this needs the old character
            // itself to be alive again, with full health and a gun.
            Assert.Equal((EStateType.Alive, 100, true), (leaver.StateComp.CurStateType, leaver.CharDataOwner.currentHealth, leaver.CharData.HasGun));
            // He cannot be killed just after a return or a rebirth. Seven seconds outlast that, so
            // the next kill counts.
            battle.Run(7);
            AgainstScoreTests.Kill(leaver, by: battle.Player);
            Assert.Equal(EStateType.Died, leaver.StateComp.CurStateType);
            TestBattle.RunUntil(() => leaver.StateComp.CheckCurSubState(ESubStateType.Invincible), "his rebirth", seconds: 5);
            battle.Run(7);
            Assert.Equal(deaths * 2u, battle.AgainstMode.playerDatas[leaver.NetId].deadNum);
        }

        void GoAndComeBack()
        {
            TestBattle.Command(leaver.Get<CharConnectCtrlAgainst>()!, "Cmd_clientQuiteBattle");
            battle.Run(0.5);
            Assert.False(IsIn(leaver));
            Assert.Equal(ServerErrorCode.OK, new Guest("session of leaver").Join("leaver", TestBattle.Enemies));
            battle.Run(0.5);
        }
    }

    [Fact]
    public void Who_loads_on_after_the_warm_up_keeps_his_place_and_a_bot_holds_it_for_him()
    {
        var battle = TestBattle.Against(enemies: 4);
        var late = new Guest("session of late");
        // He sends the create message but no connect request, as a client does that is still
        // loading.
        Assert.Equal(ServerErrorCode.OK, late.Ask(late.CreateMessage("late", TestBattle.Enemies)));
        battle.Begin();
        // Even after 70 seconds his place must be kept, with a bot playing in it.
        battle.Run(70);
        var bot = TestBattle.Team(TestBattle.Enemies)[^1];
        // The kill goes to the bot that holds his place, so that the last line can tell whether he
        // gets its record: still ten records, and his shows one kill.
        AgainstScoreTests.Kill(battle.Player, by: bot);
        Assert.Equal((5, false, null), (TestBattle.Team(TestBattle.Enemies).Count, bot.CharData.IsRealPlayer, HudRig.FindView("FlowMsgView")));
        Assert.True(battle.AgainstMode.HasAbsentPlayer);

        Assert.Equal(ServerErrorCode.OK, late.Ask(new RequestConnectPlayerMessage("late")));
        var player = late.Connection.PlayerObject!.Get<CharacterNetCore>()!;
        Assert.True(IsIn(player) && !IsIn(bot) && player is { StateComp.CurSubStateType: ESubStateType.Invincible, Transform.Position.X: > 40 });
        Assert.Equal((10, 1u), (battle.AgainstMode.playerDatas.Count, battle.AgainstMode.playerDatas[player.NetId].killNum));
    }

    /// <summary>
    /// Unless he is shot before he asks to come back, he must not die at all: the shots during his
    /// 15 seconds of loading have no effect.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Who_loses_the_line_dies_once_at_most_and_is_safe_until_he_has_had_a_moment_to_look_around(bool isShot)
    {
        var battle = TestBattle.Against(enemies: 4);
        var guest = battle.AddPlayer("guest", TestBattle.Enemies);
        battle.Begin();
        battle.GuestOf(guest).Disconnect();
        if (isShot) Shoot(seconds: 30);
        var back = new Guest("session of guest");
        Assert.Equal(ServerErrorCode.OK, back.Ask(back.CreateMessage("guest", TestBattle.Enemies)));
        Shoot(seconds: 15);
        Assert.Equal(ServerErrorCode.OK, back.Ask(new RequestConnectPlayerMessage("guest")));
        // The shots fall 0, 1, 2 and 3 seconds after he has connected and must not hurt him. Those
        // after 4 and 5 seconds come from the next call, and by then he must be mortal again.
        Shoot(seconds: 4);
        Assert.Equal((back.Connection, EStateType.Alive, isShot ? 1u : 0), (guest.PlayedBy, guest.StateComp.CurStateType, battle.AgainstMode.playerDatas[guest.NetId].deadNum));
        Shoot(seconds: 2);
        Assert.Equal(EStateType.Died, guest.StateComp.CurStateType);

        // Tries to kill him once a second, starting at once. A try has no effect while he is
        // protected or already dead.
        void Shoot(int seconds)
        {
            for (var second = 0; second < seconds; second++)
            {
                AgainstScoreTests.Kill(guest, battle.Player);
                battle.Run(1);
            }
        }
    }

    [Fact]
    public void Who_loses_the_line_in_the_warm_up_is_awaited_until_he_has_come_back()
    {
        var battle = TestBattle.Against(enemies: 4);
        // He is cut off before the battle begins, and the start must not forget that he is
        // missing.
        battle.GuestOf(battle.AddPlayer("late", TestBattle.Enemies)).Disconnect();
        battle.Begin();
        Assert.True(battle.AgainstMode.HasAbsentPlayer);

        Assert.Equal(ServerErrorCode.OK, new Guest("session of late").Join("late", TestBattle.Enemies));
        battle.Run(1);
        Assert.False(battle.AgainstMode.HasAbsentPlayer);
    }

    [Fact]
    public void Who_loses_the_line_gives_up_his_bots_at_once_and_comes_back_to_his_own_record()
    {
        var battle = TestBattle.Against(enemies: 4);
        var guest = battle.AddPlayer("guest", TestBattle.Enemies);
        battle.Begin();
        var registry = BattleHelper.GetNetManager<AIManager>()!.DataManager;
        var bot = TestBattle.Team(TestBattle.Enemies)[0];
        // The bot is first taken from the client that simulates it and then given to the guest.
        // The local client must drop its AgainstAIController for it.
        registry.RevokeFromClient(bot.Identity, isDied: false);
        registry.GrantToClient(guest.Identity, bot.Identity);
        battle.Run(1);
        Assert.Null(bot.Get<AgainstAIController>());

        battle.GuestOf(guest).Disconnect();
        battle.Run(0.6);
        // After 0.6 seconds the bot is already back with the local player, long before the guest's
        // own time to return is over. Otherwise it would have nobody to move it.
        Assert.Same(battle.Player.PlayedBy, bot.SimulatedBy);
        Assert.NotNull(bot.Get<AgainstAIDancer>());

        battle.Run(10);
        Assert.Equal(ServerErrorCode.OK, battle.AgainstMode.CheckClientCanConnectPlayer("guest"));
        new Guest("session of guest").Join("guest", TestBattle.Enemies);
        // The record is looked up under his old NetId: a guest who returns in time gets his own
        // character back, not a new one.
        Assert.True(battle.AgainstMode.playerDatas.ContainsKey(guest.NetId) && !guest.CharData.isOffline);
    }

    [Fact]
    public void Who_is_removed_since_he_stood_idle_reads_why_in_the_lobby()
    {
        ConfigOverrides.Add("MPConfig.20.Para=2|2");
        var battle = TestBattle.Against(enemies: 4);
        var guest = battle.AddPlayer("guest", TestBattle.Enemies);
        battle.Begin();
        // The local player is the idle one here. The guest reports every 0.95 seconds, so he never
        // counts as idle, and he has to stay because a player alone against bots is not removed.
        // The loop takes 3.8 seconds, just short of the 2 + 2 until the removal.
        for (var second = 0; second < 4; second++)
        {
            TestBattle.Command(guest.Get<CharConnectCtrlAgainst>()!, "Cmd_clientIsThere");
            battle.Run(0.95);
        }
        TestBattle.RunUntil(static () => !BattleSceneHelper.IsInBattleScene, "the lobby", seconds: 3);
        battle.Run(0.5);
        Assert.Equal(LanguageUtil.GetDescTextByKey(1286), Scenes.FindObject("Canvas/MessageView/box/text")!.Get<Text>()!.Value);
    }

    [Fact]
    public void Who_leaves_sees_the_arena_until_he_is_in_the_lobby()
    {
        var battle = TestBattle.Against(enemies: 3);
        battle.Begin();
        var eye = battle.Player.Actor.playerController!.m_FpCamera!.Transform;
        // Leaving moves the character far below the arena at once. The camera must not go with it,
        // so its place is noted before.
        var place = eye.Position;
        EventCenter.fire(Events.ACTIVE_QUITE_BATTLE);
        battle.Run(0.3);
        Assert.True(battle.Player.Transform.Position.Y < -100);
        Assert.True(Vector3.Distance(place, eye.Position) < 1);
    }

    [Fact]
    public void An_idle_player_is_warned_and_then_removed_but_one_who_turns_or_uses_a_menu_is_not()
    {
        // The warning comes after three idle seconds and the removal four seconds after that.
        ConfigOverrides.Add("MPConfig.20.Para=3|4");
        var battle = TestBattle.Against(enemies: 3);
        var (idler, reader) = (battle.AddPlayer("idler", TestBattle.Enemies), battle.AddPlayer("reader", TestBattle.Enemies));
        battle.Begin();
        TestBattle.RunUntil(() => HudRig.FindView("MessageView") != null, "the warning", seconds: 6);
        Assert.Equal(LanguageUtil.GetDescTextByKey(1275), Scenes.FindObject("Canvas/MessageView/box/text")!.Get<Text>()!.Value);
        battle.Run(1.1);
        Scenes.FindObject("Canvas/MessageView/box/buttons/confirm")!.Get<Button>()!.Click();
        battle.Run(1.5);
        Assert.Null(HudRig.FindView("MessageView"));
        // About 2.6 of the four seconds have passed since the warning, so the idler must still be
        // there.
        Assert.True(IsIn(idler));

        battle.Player.Actor.Turnaround(10);
        // Ten seconds are more than the seven that lead to a removal. The local player is saved by
        // small turns of the view and the reader by his reports, while the idler does nothing.
        for (var second = 0; second < 10; second++)
        {
            TestBattle.Command(reader.Get<CharConnectCtrlAgainst>()!, "Cmd_clientIsThere");
            Input.FeedLook(new(0, 1));
            battle.Run(1);
        }
        Assert.Equal((true, true, false), (IsIn(battle.Player), IsIn(reader), IsIn(idler)));
        Assert.False(battle.GuestOf(idler).Connection.IsOpen);

        // Alone against bots, nobody waits for him.
        TestBattle.Command(reader.Get<CharConnectCtrlAgainst>()!, "Cmd_clientQuiteBattle");
        // The local player now gives no input for longer than the limit, yet he stays, since the
        // reader was the last other real player.
        battle.Run(10);
        Assert.True(IsIn(battle.Player));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void The_warning_goes_when_he_walks_as_it_says_and_when_the_battle_ends(bool walks)
    {
        // The 20 seconds keep the removal out of this test, so the warning cannot go for that
        // reason.
        ConfigOverrides.Add("MPConfig.20.Para=2|20");
        var battle = TestBattle.Against(enemies: 3);
        battle.AddPlayer("other", TestBattle.Enemies);
        battle.Begin();
        TestBattle.RunUntil(static () => HudRig.FindView("MessageView") != null, "the warning", seconds: 6);
        // The warning has to stay while nothing happens, so that its going below is due to the
        // step or to the end of the battle.
        battle.Run(0.5);
        Assert.NotNull(HudRig.FindView("MessageView"));
        if (walks) HudRig.Hold(EKey.W);
        else battle.AgainstMode.EndAsItStands();
        TestBattle.RunUntil(static () => HudRig.FindView("MessageView") == null, "the warning to go", seconds: walks ? 0.5 : 6);
    }
}
