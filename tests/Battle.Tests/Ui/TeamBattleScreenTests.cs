/*
 * Plays battles headless and checks what their views show: the announcement banner, the Tab
 * scoreboard, the aimed enemy's name, the chat, the killer's view, and the end and result screens.
 * A test builds a battle with TestBattle, adds extra players before Begin, feeds keys through
 * HudRig, lets game time pass with Run, and then looks views up by path. Key state, configuration
 * overrides and the views found by HudRig are reached through static members, so they are not tied
 * to one battle object. Overrides come before the battle is made, and time has to run between a
 * cause and its effect on the screen.
 */
using System.Numerics;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Ui;
using Tavrin.View;

namespace Tavrin.Battle.Tests;

public sealed class TeamBattleScreenTests
{
    [Fact]
    public void The_others_lead_is_announced_in_their_colour_and_stands_on_the_board()
    {
        // The row is the number of kills that ends the battle: with 1, as in tests further down,
        // the first kill does it. With 8 the battle outlasts the scores reached here, which go
        // from 0:4 over 4:4 to 5:4.
        ConfigOverrides.Add("MPConfig.18.Para=8");
        var battle = TestBattle.Against(mates: 3);
        battle.AddPlayer("friend", TestBattle.PlayerId);
        var hud = new HudRig(battle.Begin());
        var enemy = TestBattle.Team(TestBattle.Enemies)[0];
        // Skip(1) spares the first of his team. The remaining four die by the same enemy, which
        // gives the 0:4 that the board must show below.
        foreach (var mate in TestBattle.Team(TestBattle.PlayerId).Skip(1)) AgainstScoreTests.Kill(mate, by: enemy);
        battle.Run(seconds: 0.5);
        var banner = hud["AgainstBattleInfo/boxAgainstSlider/labAgaSlide"].Get<Text>()!;
        // Kept for the second announcement, which has to come in the same outline colour. The
        // colour itself is not checked against a fixed value.
        var theirs = banner.OutlineColor;
        Assert.Equal("The enemy is about to win!", banner.Value);
        // The first announcement needs this time to give way to the next one; reading the banner
        // sooner would still find the old words.
        battle.Run(seconds: 4);
        Assert.Equal(("The enemy is ahead!", theirs), (banner.Value, banner.OutlineColor));
        HudRig.Hold(EKey.Tab);
        var board = Scenes.FindComponent<AgainstBattleStateView>()!;
        Assert.Equal(("0", "4", "Behind"), (board.txtBlue.Value, board.txtRed.Value, board.txtBattleState.Value));
        Assert.Equal((false, false, true), (board.imgWin.Active, board.imgDraw.Active, board.imgLose.Active));
        // Bots have no number.
        var badge = Assert.Single(board.SceneObject.GetAllInChildren<AgainstBattleTeamPlayerPanel>(), static row => row.Friend.SceneObject.Active);
        // Single already demands that exactly one row has its number badge on; this line then ties
        // that row to the added player, number 2, with the sprite that belongs to that number.
        Assert.Equal(("friend", "2", "cheng2"), (badge.txtName.Value, badge.Friend.Number.Value, badge.Friend.Get<Image>()!.Sprite!.Name));
        // Kills are added to 0:4. Four make it 4:4, so only the draw image may be on; one more
        // makes it 5:4, so only the win image may be on. The board stays open throughout and has
        // to follow by itself.
        foreach (var (kills, isEven) in new[] { (4, true), (1, false) })
        {
            for (var i = 0; i < kills; i++) battle.AgainstMode.DebugAddPlayerKill(TestBattle.PlayerId, battle.Player.NetId);
            battle.Run(seconds: 0.5);
            Assert.Equal((!isEven, isEven, false), (board.imgWin.Active, board.imgDraw.Active, board.imgLose.Active));
        }
    }

    /// <summary>He sees it happen, with the board open and the leaver under his crosshair.</summary>
    [Fact]
    public void Who_leaves_makes_way_on_the_board_for_his_bot_and_his_name_goes_from_the_crosshair()
    {
        // Four enemies leave the fifth place of the team to the leaver. Were it taken, the count
        // of ten names after he goes would not hold.
        var battle = TestBattle.Against(enemies: 4);
        var leaver = battle.AddPlayer("leaver", TestBattle.Enemies);
        battle.Begin();
        var hud = new HudRig(battle);
        var name = hud["AgainstBattleInfo/labAimName"];
        battle.Place(battle.Player, new(0, 0.1f, 0));
        battle.Place(leaver, new(0, 0.1f, 8));
        battle.Run(seconds: 0.5);
        Assert.Equal((true, 1, "leaver"), (name.ActiveInScene, name.Get<CanvasGroup>()!.Alpha, name.Node<Text>("name").Value));

        // Taken at 8 m. At 10 m the name must be at least 1 smaller, yet not below half of this.
        var sizeNear = name.Node<Text>("name").FontSize;
        // Farther away a wall hides him.
        battle.Place(leaver, new(0, 0.1f, 10));
        battle.Run(seconds: 0.5);
        Assert.InRange(name.Node<Text>("name").FontSize, sizeNear / 2, sizeNear - 1);

        // The board is open before he leaves and stays open, so the change of rows is tested on a
        // living view and not on one built afterwards.
        HudRig.Hold(EKey.Tab);
        Assert.Contains("leaver", Names());
        TestBattle.Command(leaver.Get<CharConnectCtrlAgainst>()!, "Cmd_clientQuiteBattle");
        battle.Run(seconds: 1.5);
        // The label is faded out through its CanvasGroup, so its alpha tells whether the name can
        // be seen, whatever text is left in it.
        Assert.Equal(0, name.Get<CanvasGroup>()!.Alpha);
        Assert.Equal(10, Names().Length);
        Assert.DoesNotContain("leaver", Names());
        // The bot that fills the gap is last in the team's list. Together with the count of ten
        // this shows a replacement and not just a removed row.
        Assert.Contains(TestBattle.Team(TestBattle.Enemies)[^1].CharData.curName, Names());

        // Looks the board up afresh at each call and counts just the rows active in the scene; a
        // hidden row that still holds a name would otherwise pass for a player.
        static string[] Names() =>
            [.. HudRig.FindView("AgainstBattleStateView")!.GetAllInChildren<AgainstBattleTeamPlayerPanel>().Where(static row => row.SceneObject.ActiveInScene).Select(static row => row.txtName.Value)];
    }

    [Fact]
    public void Enter_opens_the_chat_while_he_holds_the_scoreboard()
    {
        var hud = new HudRig(TestBattle.Against().Begin());
        HudRig.Hold(EKey.Tab);
        HudRig.Tap(EKey.Enter);
        // Tab is still down here. The chat must push the board away although the key that shows it
        // has not been released.
        Assert.True(hud.Shows("TalkSubView") && HudRig.FindView("AgainstBattleStateView") == null);
        Input.FeedText("hello");
        HudRig.Hold(EKey.Tab, isDown: false);
        HudRig.Tap(EKey.Enter);
        // Just one line may have arrived, and the check is on its end because other text may stand
        // before the message.
        Assert.EndsWith("hello", Assert.Single(hud.ShownChildren("TalkShowView/ShowBox")).Node<Text>("Text").Value);
    }

    [Fact]
    public void The_scoreboard_that_he_holds_open_as_he_dies_hides_no_half_of_his_killers_name()
    {
        var battle = TestBattle.Against().Begin();
        HudRig.Hold(EKey.Tab);
        AgainstScoreTests.Kill(battle.Player, TestBattle.Team(TestBattle.Enemies)[0]);
        battle.Run(seconds: 0.5);
        Assert.NotNull(HudRig.FindView("AgainstBattleStateView"));
        // The killer's view still exists under the scoreboard but is scaled to nothing. It is
        // hidden by scale and not closed, so that releasing Tab can bring it back at full size.
        Assert.Equal(0, HudRig.FindView("GazeKillerView")!.Transform.LocalScale.X);
        HudRig.Hold(EKey.Tab, isDown: false);
        Assert.Equal(1, HudRig.FindView("GazeKillerView")!.Transform.LocalScale.X);
    }

    [Fact]
    public void Behind_the_last_scoreboard_no_wall_appears_when_the_kill_cam_of_a_late_death_is_over()
    {
        var battle = TestBattle.Against().Begin();
        // Both are fetched while he lives, so that the later steps keep hold of the same camera
        // through death, kill cam and result.
        var (camera, killer) = (battle.Player.Actor.playerController!.m_FpCamera!, TestBattle.Team(TestBattle.Enemies)[0]);
        battle.Place(killer, battle.Player.Transform.Position + battle.Player.Transform.Forward * 12);
        AgainstScoreTests.Kill(battle.Player, killer);
        battle.Run(seconds: 1);
        // Ends the match one second after the death, so the kill cam is still running when the
        // last scoreboard is due.
        BattleHelper.GetNetManager<BattleManager>()!.CurGameMode!.EndAsItStands();
        battle.Run(seconds: 3);
        var wall = new SceneObject("wall");
        // One metre in front of the camera, where the wall would fill the picture unless it were
        // cut away.
        wall.Transform.Position = camera.Transform.Position + camera.Transform.Forward;
        wall.Add<BoxCollider>().Size = new(0.3f, 8, 8);
        battle.Run(seconds: 1);
        // The share must have reached 1 before the long wait. Only then does the second check show
        // that it is kept once the kill cam's time is over, and not merely that it was reached
        // late.
        Assert.Equal(1, camera.Cutaway.Share);
        battle.Run(seconds: 10);
        Assert.Equal((1, true), (camera.Cutaway.Share, HudRig.FindView("AgainstResultView") != null));
    }

    /// <summary>Two characters need more room than a word.</summary>
    [Theory, InlineData("English", "Victory", 1), InlineData("简体中文", "胜利", 1.15f)]
    public void One_large_word_tells_who_has_won(string language, string word, float scale)
    {
        ConfigOverrides.Add("MPConfig.18.Para=1");
        var battle = TestBattle.Against().Begin();
        // Set after the battle has begun but before the end view appears, which therefore has to
        // take its word from the language current at that moment.
        LanguageUtil.SetCurLanguage(language);
        AgainstScoreTests.Kill(TestBattle.Team(TestBattle.Enemies)[0], battle.Player);
        // A pick-up message is put on the screen just as the battle ends. A second later it must
        // be gone, so that the large word stands alone.
        LuaHelper.CallShowFlowMsg("Picked up Kingfisher");
        TestBattle.RunUntil(static () => HudRig.FindView("AgainstBattleEndView") != null, "the end");
        battle.Run(seconds: 1);
        Assert.Null(HudRig.FindView("FlowMsgView"));
        var words = HudRig.FindView("AgainstBattleEndView")!.GetAllInChildren<Text>();
        // Small captions are left out by the scale limit of 0.5. Single then fails if no large
        // word is visible, and also if there are two.
        var shown = Assert.Single(words, static text => text.SceneObject.ActiveInScene && text.Transform.LocalScale.X > 0.5f);
        // The extra size sits on the parent of the text, not on the text itself: 1.15 for the two
        // Chinese characters, 1 for the English word.
        Assert.Equal((word, scale), (shown.Value, shown.Transform.Parent!.LocalScale.X));
    }

    [Fact]
    public void Whose_server_closes_at_the_last_scoreboard_reads_on_and_leaves_when_he_likes()
    {
        ConfigOverrides.Add("MPConfig.18.Para=1");
        var battle = TestBattle.Against().Begin();
        AgainstScoreTests.Kill(TestBattle.Team(TestBattle.Enemies)[0], battle.Player);
        // The server may go only after the result view is up, for the test is about a disconnect
        // that comes when there is nothing left to play.
        TestBattle.RunUntil(static () => HudRig.FindView("AgainstResultView") != null, "the scoreboard");
        TavrinNetworkManager.Instance!.SendEverybodyAway();
        battle.Run(seconds: 1);
        ((NetworkManager)TavrinNetworkManager.Instance).OnClientDisconnect(null);
        // Time for a message about the lost connection to appear, if one were going to. The next
        // line wants none, and the result view still active.
        battle.Run(seconds: 3);
        Assert.Equal((null, true), (HudRig.FindView("MessageView"), HudRig.FindView("AgainstResultView")?.ActiveInScene));
        // His one kill is still on the board, so the result can be read without a server.
        Assert.Equal("1", HudRig.FindView("AgainstResultView")!.GetAllInChildren<AgainstBattleStateView>().Single().txtBlue.Value);
        HudRig.FindView("AgainstResultView/back")!.Get<Button>()!.Click();
        TestBattle.RunUntil(static () => HudRig.FindView("LobbyView") != null, "the lobby");
        battle.Run(seconds: 0.5);
        // Checked again in the lobby, since a message held back during the result could come up
        // after the change of view.
        Assert.Null(HudRig.FindView("MessageView"));
        GameWorld.TakeErrors();
    }

    [Fact]
    public void The_menu_closes_when_the_battle_is_lost_and_a_half_written_report_is_there_the_next_time()
    {
        ConfigOverrides.Add("MPConfig.18.Para=1");
        var battle = TestBattle.Against().Begin();
        HudRig.Tap(EKey.Escape);
        HudRig.FindView("BattleSettingView/ways/report")!.Get<Button>()!.Click();
        Input.FeedText("I am stu");
        battle.Run(seconds: 0.1);
        // With a limit of 1, the enemy's first kill loses the battle for him while the
        // half-written report is still open.
        AgainstScoreTests.Kill(TestBattle.Team(TestBattle.PlayerId)[1], TestBattle.Team(TestBattle.Enemies)[0]);
        TestBattle.RunUntil(static () => HudRig.FindView("AgainstBattleEndView") != null, "the end");
        battle.Run(seconds: 0.5);
        // The second lookup runs only if the first finds nothing, so a null result means that both
        // the menu and the report form are closed.
        Assert.Null(HudRig.FindView("BattleSettingView") ?? HudRig.FindView("BugReportView"));

        LuaHelper.CallOpenView("ViewType.BugReportView");
        // The form was closed by the end of the battle and not by him. The text must have been
        // kept outside the closed view to be here again.
        Assert.Equal("I am stu", HudRig.FindView("BugReportView/box/words")!.Get<InputField>()!.Text);
    }

    /// <summary>His own figure, which glows for the others, is out of his sight then.</summary>
    [Fact]
    public void A_long_streak_glows_round_the_window_while_he_aims()
    {
        const string Glow = "fx_legendary_ui";
        var battle = TestBattle.Against().Begin();
        var hud = new HudRig(battle);
        var enemies = TestBattle.Team(TestBattle.Enemies);
        // The second round shows that death starts the count anew: four kills in the next life
        // must again give no glow, and the fifth must bring it.
        for (var life = 0; life < 2; life++)
        {
            battle.Run(seconds: 1.5);
            HudRig.Hold(EKey.MouseRight);
            foreach (var enemy in enemies.Take(4)) AgainstScoreTests.Kill(enemy, battle.Player);
            battle.Run(seconds: 0.5);
            // Four kills are one short of the streak. Without this check a glow that began too
            // early would go unnoticed.
            Assert.Null(hud.Root.Find(Glow));
            AgainstScoreTests.Kill(enemies[4], battle.Player);
            battle.Run(seconds: 0.5);
            AssertGlows(isAiming: true);
            // Lowers the weapon and raises it again within the same streak, so the glow has to
            // change sides both ways without a further kill.
            foreach (var isAiming in new[] { false, true })
            {
                HudRig.Hold(EKey.MouseRight, isAiming);
                battle.Run(seconds: 0.5);
                AssertGlows(isAiming);
            }
            AgainstScoreTests.Kill(battle.Player, enemies[0]);
            battle.Run(seconds: 0.5);
            Assert.Equal((null, 0), (hud.Root.Find(Glow), hud["ContinuousKill"].Get<CanvasGroup>()!.Alpha));
            // The button is let go before he returns; the next round presses it afresh instead of
            // entering the new life with the aim held.
            HudRig.Hold(EKey.MouseRight, isDown: false);
            TestBattle.RunUntil(() => battle.Player.StateComp.CheckCurSubState(ESubStateType.Normal), "his next life");
        }

        // The two effects exclude one another: while he aims, the one round the window exists and
        // the ring on his figure is not drawn; otherwise it is the reverse.
        void AssertGlows(bool isAiming) => Assert.Equal(
            (isAiming, isAiming, !isAiming),
            (hud.Actor.IsAim, hud.Root.Find(Glow) != null, battle.Player.SceneObject.Find("fx_legendary/ring")!.Get<Renderer>()!.Enabled));
    }

    [Fact]
    public void A_killer_who_leaves_during_the_kill_cam_leaves_its_view_at_rest_and_the_sounds_come_back()
    {
        var battle = TestBattle.Against(enemies: 4);
        var killer = battle.AddPlayer("killer", TestBattle.Enemies);
        battle.Begin().Run(seconds: 1);
        battle.Place(killer, battle.Player.Transform.Position + Vector3.UnitX * 20);
        AgainstScoreTests.Kill(battle.Player, killer);
        // Two seconds after the death the camera is at the killer, so his character vanishes while
        // the view still depends on it.
        battle.Run(seconds: 2);
        TestBattle.Command(killer.Get<CharConnectCtrlAgainst>()!, "Cmd_clientQuiteBattle");
        // Any other client than a host's destroys his character.
        killer.SceneObject.Destroy();
        battle.Run(seconds: 0.5);
        var camera = battle.Player.Actor.playerController!.m_CamNode!;
        // Taken half a second after the killer is gone. The position must be exactly the same
        // another half second later; even a slow drift fails.
        var place = camera.Position;
        battle.Run(seconds: 0.5);
        Assert.Equal(place, camera.Position);

        TestBattle.RunUntil(() => battle.Player.StateComp.CheckCurSubState(ESubStateType.Normal), "his next life");
        battle.Run(seconds: 3);
        // Both parts matter: the mixer has to know the parameter, and its value has to be back at
        // 0 decibels after the fade for the kill cam.
        Assert.True(AudioMgr.instance!.m_AudioMixer!.TryGet(AudioMgr.m_MixerEffectVolumeStr, out var decibels) && decibels == 0);
        HudRig.Hold(EKey.W);
        // More than one metre in half a second with W held proves that he can walk again in his
        // next life.
        Assert.True(new HudRig(battle).MetresIn(0.5) > 1);
    }
}
