using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Ui;
using Tavrin.View;

namespace Tavrin.Battle.Tests;

public sealed class AgainstScoreTests
{
    /// <summary>A death by a shot, with all that follows from it.</summary>
    internal static void Kill(CharacterNetCore victim, CharacterNetCore by) =>
        victim.CharDataOwner.TakeDamage(9999, BattleDamageType.GunDamage, by.NetId, DamagePart.Body);

    static SceneObject Node(string path) => Scenes.FindObject("Canvas/ControlPlayerView/AgainstBattleInfo/" + path)!;

    static string Hud(string path) => Node(path).Get<Text>()!.Value;

    static List<ERivalryResult> Results(TestBattle battle) =>
    [
        .. battle.Backend.Sent<BattleAllData>(ServerHttpManager.url_battleEnd).Single().Teams!
            .Select(static team => team.Players!.Select(static player => player.RivalryBattleRecode!.RivalryResult).Distinct().Single()),
    ];

    [Fact]
    public void The_warm_up_ends_with_everybody_held_on_a_born_point_of_his_team_until_the_countdown_is_over()
    {
        var battle = TestBattle.Against();
        var trace = new EventTrace().Of(Events.SERVER_AGAINST_BATTLE_START, Events.SERVER_START_BATTLE, Events.AGAINST_BATTLE_START).Of(Events.STATEVIEW_READY_COUNTDOWN);
        battle.Place(battle.Player, Vector3.Zero);
        TestBattle.RunUntil(() => trace.Lines.Count > 2, "the countdown");
        var (ours, theirs) = (TestBattle.Team(TestBattle.PlayerId), TestBattle.Team(TestBattle.Enemies));
        Assert.All(ours.Concat(theirs), static player => Assert.True(player.CharDataOwner.disableMove));
        Assert.Equal(5, ours.Where(static player => player.Transform.Position.X < -40).DistinctBy(static player => MathF.Round(player.Transform.Position.Z)).Count());
        Assert.Equal(5, theirs.Count(static player => player.Transform.Position.X > 40));

        battle.Begin();
        Assert.Equal(
            ["SERVER_AGAINST_BATTLE_START", .. new[] { 3, 2, 1, 0, -1 }.Select(static count => $"STATEVIEW_READY_COUNTDOWN {count}"), "AGAINST_BATTLE_START", "SERVER_START_BATTLE"],
            trace.Take());
        Assert.All(ours.Concat(theirs), static player => Assert.False(player.CharDataOwner.disableMove));

        battle.Place(battle.Player, new Vector3(0, -31, 0));
        battle.Run(1.5);
        Assert.True(battle.Player.Transform.Position is { X: < -40, Y: > -1 });
    }

    [Fact]
    public void The_warm_up_waits_only_for_who_is_missing_and_the_fight_counts_on_where_it_ends()
    {
        var battle = TestBattle.Against(enemies: 4);
        TavrinNetworkManager.Instance!.runServerData.realPlayerNum = 2;
        var warmUp = (GameStateAgainstPreBattle)battle.Manager.StateManager.CurStateIns!;
        warmUp.remainTime = 100;
        battle.Run(seconds: 3);
        Assert.InRange(warmUp.remainTime, 95, 98);

        var view = Quaternion.CreateFromAxisAngle(Vector3.UnitY, 1);
        battle.Player.Transform.Rotation = view;
        var counts = new EventTrace().Of(Events.STATEVIEW_COUNTDOWN).Of(Events.STATEVIEW_READY_COUNTDOWN);
        battle.AddPlayer("second", TestBattle.Enemies);
        battle.Begin();
        var seen = counts.Lines.Select(static line => int.Parse(line.Split(' ')[1])).Where(static count => count is > 0 and < 90);
        Assert.Equal([6, 5, 4, 3, 2, 1], seen);
        Assert.InRange(Math.Abs(Quaternion.Dot(view, battle.Player.Transform.Rotation)), 0.999f, 1.001f);
    }

    [Fact]
    public void Kills_score_rank_and_are_announced_until_the_target_ends_the_battle()
    {
        ConfigOverrides.Add("MPConfig.18.Para=8");
        var battle = TestBattle.Against().Begin();
        var banners = Playground.Record(Events.HUD_AGAINST_SLIDER_UPDATE);
        var (mate, enemies) = (TestBattle.Team(TestBattle.PlayerId)[1], TestBattle.Team(TestBattle.Enemies));
        enemies[0].CharDataOwner.TakeDamage(5, BattleDamageType.GunDamage, mate.NetId, DamagePart.Body);
        foreach (var enemy in enemies.Take(4)) Kill(enemy, battle.Player);
        Kill(mate, enemies[4]);
        battle.Run(0.5);

        Assert.Equal([EAgainstSliderType.ownerWillWin, EAgainstSliderType.ownerAdvanced], banners);
        Assert.Equal(("4", "1", "8", "x4"), (Hud("AgainstScore/txtBlueTeamScore"), Hud("AgainstScore/txtRedTeamScore"), Hud("AgainstScore/txtGameTarget"), Hud("imgKill/txtKill")));
        Assert.Equal("4", Hud("AgainstScore/imgBlueRemainKill/txtRemainKill"));
        Assert.Equal(192, Node("AgainstScore/BlueMask/imgBlueProgress").Rect!.SizeDelta.X);
        Assert.Equal(("We are about to win!", false), (Hud("boxAgainstSlider/labAgaSlide"), Node("boxAgainstSlider/imgAgaTime").Active));
        var record = battle.AgainstMode.playerDatas[mate.NetId];
        Assert.Equal((0u, 1u, 1u, 3, 2), (record.killNum, record.assistNum, record.deadNum, record.rank, record.teamRank));
        battle.Run(4);
        Assert.Equal("We are ahead!", Hud("boxAgainstSlider/labAgaSlide"));
        for (var again = 0; again < 2; again++)
        {
            HudRig.Hold(EKey.Tab);
            var players = HudRig.FindView("AgainstBattleStateView")!.GetAllInChildren<AgainstBattleTeamPlayerPanel>();
            Assert.Equal((10, "<color=#FFE325>4</color>"), (players.Count, players[0].txtkill.Value));
            Assert.Equal("Leading", Scenes.FindComponent<AgainstBattleStateView>()!.txtBattleState.Value);
            HudRig.Hold(EKey.Tab, isDown: false);
            battle.Run(0.2);
            Assert.Null(HudRig.FindView("AgainstBattleStateView"));
        }

        for (var i = 0; i < 6; i++) battle.AgainstMode.DebugAddPlayerKill(TestBattle.PlayerId, mate.NetId);
        Assert.Equal((8, 4u), (battle.AgainstMode.teamDatas[TestBattle.PlayerId].teamScore, record.killNum));
        Assert.False(Node("AgainstScore/imgBlueRemainKill").Active);
        Assert.Equal([ERivalryResult.victory, ERivalryResult.loss], Results(battle));
        Assert.Equal(2, banners.Count);

        TestBattle.RunUntil(() => LuaManager.getViewObj("AgainstResultView") != null, "the result");
        var rows = LuaManager.getViewObj("AgainstResultView")!.Find("board/blue/rows")!.GetAllInChildren<AgainstBattleTeamPlayerPanel>();
        Assert.Equal(["4", "<color=#FFE325>4</color>", "0", "0", "0"], rows.Select(static row => row.txtkill.Value));

        LuaManager.instance!.lua!.Run("""
            require("Team").mates = { { Name = "Ann", Does = "", Match = "1003-13", Search = "1" } }
            LuaEventCenter.fire "TEAM_CHANGE"
            """);
        Assert.Equal("Ann wants to play Team battle with you. Come along?", HudRig.FindView("AgainstResultView/invitation")!.Get<Text>()!.Value);
        Assert.Null(HudRig.FindView("FlowMsgView"));
        TestBattle.RunUntil(() => !BattleSceneHelper.IsInBattleScene, "the lobby", seconds: 21);
    }

    [Fact]
    public void The_kill_feed_tells_our_kills_from_theirs()
    {
        var battle = TestBattle.Against().Begin();
        var sides = new List<KillTeamType>();
        EventCenter.register(Events.SEND_KILL_INFO, line => sides.Add(line.canTeamType));
        var (ours, theirs) = (TestBattle.Team(TestBattle.PlayerId), TestBattle.Team(TestBattle.Enemies));
        Arena.Fell(theirs[0], by: ours[1]);
        Arena.Fell(ours[2], by: theirs[1]);
        battle.Run(0.2);
        Assert.Equal([KillTeamType.TEAM_WIN, KillTeamType.TEAM_LOSE], sides);
        battle.Run(8);

        Arena.Fell(theirs[2], by: battle.Player);
        battle.Run(1);
        var line = Scenes.FindObject("Canvas/ControlPlayerView/HTKBox")!.Transform.Children.Single(static line => line.SceneObject.Active).SceneObject;
        Assert.Equal((UiLook.Accent, UiLook.Foe), (line.Find("FrontTxt")!.Get<Text>()!.Color, line.Find("FrontTxt/ImgBox/BackTxt")!.Get<Text>()!.Color));
    }

    [Fact]
    public void An_overtaken_leader_learns_his_new_rank_and_a_latecomer_how_few_kills_are_left()
    {
        var battle = TestBattle.Against().Begin();
        var ranks = Playground.Record(Events.HUD_AGAINST_RANK_UPDATE);
        var mate = TestBattle.Team(TestBattle.PlayerId)[1].NetId;
        foreach (var killer in (uint[])[battle.Player.NetId, mate, mate]) battle.AgainstMode.DebugAddPlayerKill(TestBattle.PlayerId, killer);
        Assert.Equal(2, ranks[^1]);

        EventCenter.fire(Events.HUD_AGAINST_TEAM_KILL_UPDATE, [72, 3], AgainstBattleState.Win);
        EventCenter.fire(Events.HUD_AGAINST_KILL_TARGET_UPDATE, 75);
        battle.Run(0.5);
        Assert.True(Node("AgainstScore/imgBlueRemainKill").Active);
        Assert.Equal("3", Hud("AgainstScore/imgBlueRemainKill/txtRemainKill"));
    }

    [Fact]
    public void The_dead_aim_at_nobody_and_the_reborn_look_ahead_from_above_the_ground()
    {
        var battle = TestBattle.Against().Begin();
        var killer = TestBattle.Team(TestBattle.Enemies)[0];
        var named = Playground.Record(Events.HUD_AGAINST_AIM_UPDATE);
        battle.Place(battle.Player, new Vector3(0, 0.1f, 0));
        battle.Place(killer, new Vector3(0, 0.1f, 8));
        battle.Run(0.3);
        Assert.Equal(killer.NetId, named[^1]);

        Arena.Fell(battle.Player, by: killer);
        battle.Run(1.5);
        Assert.Equal(0u, named[^1]);
        var panel = HudRig.FindView("GazeKillerView")!;
        var secondsLeft = Math.Ceiling(int.Parse(Configs.MPConfig[14].Para) / 1000.0 - 1.5);
        Assert.Equal((killer.CharData.curName, $"Back in {secondsLeft}"), (panel.Find("killer/name")!.Get<Text>()!.Value, panel.Find("back/Label")!.Get<Text>()!.Value));
        Assert.Equal($"Level {killer.CharDataOwner.Level}", panel.Find("killer/standing")!.Get<Text>()!.Value); // as on the scoreboard
        TestBattle.RunUntil(() => battle.Player.StateComp.CheckCurSubState(ESubStateType.Normal), "his second life, and its protection to end");
        Assert.Null(HudRig.FindView("GazeKillerView"));

        var camera = battle.Player.Actor.playerController!.m_CamControl!;
        camera.PitchArround(battle.Player.Actor.GetCameraFolloPoint(), 70);
        Kill(battle.Player, killer);
        battle.Run(1);
        TestBattle.RunUntil(() => !battle.Player.Actor.Died, "his third life");
        var eye = camera.Transform;
        Assert.Equal(0, eye.Forward.Y, 0.05);
        Assert.InRange(eye.Position.Y - battle.Player.Transform.Position.Y, 1, 3);
    }

    [Fact]
    public void When_the_time_runs_out_equal_scores_are_a_draw()
    {
        ConfigOverrides.Add("MPConfig.19.Para=66");
        var battle = TestBattle.Against().Begin();
        var banners = Playground.Record(Events.HUD_AGAINST_SLIDER_UPDATE);
        battle.Run(1.5);
        Assert.Equal("1:05", Hud("AgainstScore/imgRemainTime/txtRemainTime"));
        battle.AgainstMode.DebugUpdateRemainTime(-62);
        battle.Run(1.5);
        Assert.True(Node("boxAgainstSlider/imgAgaTime").ActiveInScene);
        battle.Run(1.5);
        Assert.Equal([EAgainstSliderType.oneMinute], banners);
        Assert.Equal([ERivalryResult.draw, ERivalryResult.draw], Results(battle));
    }

    [Fact]
    public void A_battle_that_is_won_in_its_last_seconds_ends_once_and_neither_counts_nor_announces_anything_more()
    {
        foreach (var cell in (string[])["18.Para=4", "19.Para=4"]) ConfigOverrides.Add("MPConfig." + cell);
        var battle = TestBattle.Against().Begin();
        var enemies = TestBattle.Team(TestBattle.Enemies);
        // It is won just before half its time is over.
        battle.AgainstMode.DebugUpdateRemainTime(-1);
        battle.Run(0.6);
        foreach (var enemy in enemies.Take(4)) Kill(enemy, battle.Player);

        Kill(battle.Player, enemies[4]);
        battle.AgainstMode.DebugAddPlayerAssist(TestBattle.PlayerId, battle.Player.NetId);
        foreach (var seconds in new[] { 0.2, 7 })
        {
            battle.Run(seconds);
            Assert.False(Node("boxAgainstSlider").Active, "a banner");
        }
        var record = battle.AgainstMode.playerDatas[battle.Player.NetId];
        Assert.Equal((4u, 0u, 0u, 0), (record.killNum, record.deadNum, record.assistNum, battle.AgainstMode.teamDatas[TestBattle.Enemies].teamScore));
        Assert.Equal([ERivalryResult.victory, ERivalryResult.loss], Results(battle));
    }

    [Fact]
    public void The_deciding_death_counts_with_its_assist_and_then_nobody_is_hurt_or_replaced_and_Enter_starts_nothing()
    {
        ConfigOverrides.Add("MPConfig.18.Para=1");
        var battle = TestBattle.Against().Begin();
        var (mate, enemies) = (TestBattle.Team(TestBattle.PlayerId)[1], TestBattle.Team(TestBattle.Enemies));
        enemies[0].CharDataOwner.TakeDamage(5, BattleDamageType.GunDamage, mate.NetId, DamagePart.Body);
        Kill(enemies[0], battle.Player);
        var records = battle.AgainstMode.playerDatas;
        Assert.Equal((1u, 1u, 1u), (records[battle.Player.NetId].killNum, records[mate.NetId].assistNum, records[enemies[0].NetId].deadNum));
        Assert.Equal([ERivalryResult.victory, ERivalryResult.loss], Results(battle));

        Kill(battle.Player, enemies[1]);
        EventCenter.fire(Events.SERVER_ON_PLAYER_DISCONN_TIMEOUT, mate.NetId);
        battle.Run(1);
        Assert.False(battle.Player.Actor.Died);
        Assert.True(records.ContainsKey(mate.NetId));

        TestBattle.RunUntil(() => LuaManager.getViewObj("AgainstResultView") != null, "the result");
        var back = LuaManager.getViewObj("AgainstResultView")!.Find("back")!.Get<Button>()!;
        Assert.False(back.IsUsable);
        battle.Run(1.1);
        HudRig.Tap(EKey.Enter);
        Assert.True(back.IsUsable && BattleSceneHelper.IsInBattleScene);
    }

    /// <summary>A click on the scoreboard that comes a moment late must not begin something in the lobby.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void A_lobby_that_opens_by_itself_after_the_scoreboard_takes_no_click_at_once(bool leavesByHimself)
    {
        ConfigOverrides.Add("MPConfig.37.Para=3");
        var battle = TestBattle.Against().Begin();
        battle.AgainstMode.EndAsItStands();
        TestBattle.RunUntil(static () => LuaManager.getViewObj("AgainstResultView") != null, "the result", seconds: 8);
        battle.Run(1.1);
        Assert.Equal("Back to the lobby (2)", HudRig.FindView("AgainstResultView/back/label")!.Get<Text>()!.Value);
        if (leavesByHimself) HudRig.Tap(EKey.Escape);
        TestBattle.RunUntil(static () => LuaManager.getViewObj("LobbyView") != null, "the lobby");
        var content = LuaManager.getViewObj("LobbyView")!.Find("content")!.Get<CanvasGroup>()!;
        GameWorld.Run(seconds: 0.5);
        Assert.Equal(leavesByHimself, content.TakesHits);
        GameWorld.Run(seconds: 0.7);
        Assert.True(content.TakesHits);
    }

    [Fact]
    public void Nobody_is_reborn_after_the_end_or_promised_it()
    {
        ConfigOverrides.Add("MPConfig.18.Para=2");
        var battle = TestBattle.Against().Begin();
        var enemy = TestBattle.Team(TestBattle.Enemies)[0];
        Kill(battle.Player, enemy);
        battle.Run(0.5);
        Assert.NotNull(HudRig.FindView("GazeKillerView"));
        Kill(TestBattle.Team(TestBattle.PlayerId)[1], enemy);
        TestBattle.RunUntil(static () => HudRig.FindView("AgainstBattleEndView") != null, "the banner", seconds: 3);
        battle.Run(0.1);
        Assert.Null(HudRig.FindView("GazeKillerView"));
        battle.Run(6);
        Assert.True(battle.Player.Actor.Died);
    }

    [Fact]
    public void Who_comes_back_after_he_has_lost_his_line_dead_finds_no_panel_of_his_death()
    {
        var battle = TestBattle.Against().Begin();
        Kill(battle.Player, TestBattle.Team(TestBattle.Enemies)[0]);
        battle.Run(0.5);
        Assert.NotNull(HudRig.FindView("GazeKillerView"));
        EventCenter.fire(Events.SHOW_BATTLE_VIEW, EPlayMode.AgainstMode, canIsTriggerLuaBoo: true);
        battle.Run(0.1);
        Assert.Null(HudRig.FindView("GazeKillerView"));
    }

    [Fact]
    public void A_streak_ends_with_a_pause_or_a_death_and_the_server_believes_no_more_than_the_kills()
    {
        ConfigOverrides.Add("MPConfig.15.Para=2000");
        var battle = TestBattle.Against().Begin();
        var streak = battle.Player.Get<AgainstContinuousKillInteraction>()!;
        var counts = Playground.Record(Events.CLIENT_CONTINUOUS_KILL);
        var enemies = TestBattle.Team(TestBattle.Enemies);
        foreach (var enemy in enemies)
        {
            Kill(enemy, battle.Player);
            battle.Run(1.5);
        }
        Assert.True(battle.Player.SceneObject.Find("fx_legendary/ring")!.Get<Renderer>()!.Enabled);
        battle.Run(4);
        Assert.Null(battle.Player.SceneObject.Find("fx_legendary"));

        Kill(enemies[0], battle.Player);
        battle.Run(0.5);
        Kill(battle.Player, enemies[1]);
        Assert.DoesNotContain(AudioConst.fivthkill_5v5, Ears.Starts(0.5).Select(static start => start.Sound));
        Assert.Equal([1, 2, 3, 4, 5, 0, 1, 0], counts);
        Assert.Equal(5, battle.Player.CharDataOwner.MaxConsecutiveKillNum);

        TestBattle.Command(streak, "CmdContinuousKill", 99);
        Assert.Equal(6, battle.Player.CharDataOwner.MaxConsecutiveKillNum);

        enemies[2].CharDataOwner.KillNum = 5;
        TestBattle.Command(enemies[2].Get<AgainstContinuousKillInteraction>()!, "CmdContinuousKill", 5);
        battle.Run(0.5);
        Assert.True(enemies[2].SceneObject.Find("fx_legendary/ring")!.Get<Renderer>()!.Enabled);
        enemies[2].Get<AgainstContinuousKillInteraction>()!.onServerPlayerReconnect();
        battle.Run(0.1);
        Assert.Null(enemies[2].SceneObject.Find("fx_legendary"));
    }

    [Fact]
    public void A_battle_whose_server_has_to_go_counts_as_it_stands_and_nothing_of_it_is_seen_or_heard_over_its_result()
    {
        var battle = TestBattle.Against().Begin();
        foreach (var enemy in TestBattle.Team(TestBattle.Enemies)) Kill(enemy, battle.Player);
        battle.Run(0.2);
        Assert.Contains(AudioConst.buff5v5, Ears.InUse);
        battle.AgainstMode.EndAsItStands();
        battle.Run(0.5);
        Assert.Equal([ERivalryResult.victory, ERivalryResult.loss], Results(battle));
        TestBattle.RunUntil(static () => LuaManager.getViewObj("AgainstResultView") != null, "the result", seconds: 6);
        Assert.Null(HudRig.FindView("AgainstBattleEndView"));
        Assert.DoesNotContain(AudioConst.buff5v5, Ears.InUse);
    }
}
