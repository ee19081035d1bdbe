using LiteNetLib;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Battle.Tests.Net;

/// <summary>Who gets a character, and whose it is.</summary>
public sealed class AdmissionRoadTests
{
    static int PlayerCount => CharacterManager.GetAllPlayersServer()!.Count;

    [Fact]
    public void A_connection_gets_one_character_under_its_own_session()
    {
        var battle = TestBattle.Survival();
        var ann = battle.AddPlayer("ann");
        var (annsLink, eve) = (battle.GuestOf(ann), new Guest("eve's"));

        ServerErrorCode[] answers =
        [
            annsLink.Ask(annsLink.CreateMessage("twin")),
            eve.Ask(eve.CreateMessage("eve") with { PlayerSessionID = annsLink.Session }),
            eve.Ask(new RequestConnectPlayerMessage("ann")),
            eve.Ask(new RequestConnectPlayerMessage("nobody")),
            eve.Ask(eve.CreateMessage("ann")),
        ];

        Assert.All(answers, static answer => Assert.Equal(ServerErrorCode.NoPlayerIdentity, answer));
        Assert.Equal((2, annsLink.Connection), (PlayerCount, ann.PlayedBy));
    }

    [Fact]
    public void While_the_backend_is_slow_a_bind_waits_and_a_second_request_makes_no_second_character()
    {
        var battle = TestBattle.Survival();
        battle.Backend.DelayFrames = 120;
        var (first, again) = (new Guest("ann's"), new Guest("ann's"));

        Assert.Equal(ServerErrorCode.OK, first.Ask(first.CreateMessage("ann")));
        Assert.Equal(1, PlayerCount);
        Assert.Equal(ServerErrorCode.OK, again.Join("ann"));

        battle.Run(seconds: 3);
        Assert.Equal(2, PlayerCount);
        Assert.NotNull(again.Connection.PlayerObject);
    }

    [Fact]
    public void Without_the_backend_a_client_cannot_choose_what_he_brings()
    {
        var battle = TestBattle.Survival();
        battle.Backend.Player = static _ => null;
        var made = new CreatePlayerMessage();
        EventCenter.register(Events.SERVER_ADD_PLAYER, (_, data) => made = data);

        var eve = new Guest("eve's");
        eve.Ask(eve.CreateMessage("eve") with { Level = 99, CardSkillArr = [60121001], CustomTeamId = "yours" });
        battle.Run(seconds: 0.2);

        Assert.Equal(("eve", 0, null, null, true), (made.PlayerID, made.Level, made.CardSkillArr, made.CustomTeamId, made.canBeWatchBattle));
        Assert.Contains("请求玩家战斗数据失败", Assert.Single(GameWorld.TakeErrors()));
    }

    [Fact]
    public void A_returning_player_takes_his_character_over_and_the_old_connection_is_told_and_ends_unnoticed()
    {
        var battle = TestBattle.Survival();
        var ann = battle.AddPlayer("ann");
        var old = battle.GuestOf(ann);
        var reconnects = 0;
        EventCenter.register(Events.SERVER_PLAYER_RECONNECT, _ => reconnects++);
        Assert.False(ann.CharData.isReconnect);

        var back = new Guest(old.Session);
        Assert.Equal(ServerErrorCode.OK, back.Join("ann"));
        battle.Run(seconds: 0.1);
        Assert.Equal(ServerErrorCode.PlayedElsewhere, old.Answers[^1]);
        old.Disconnect();
        Assert.Equal((back.Connection, true, false, 1), (ann.PlayedBy, ann.CharData.isReconnect, ann.CharData.isOffline, reconnects));

        back.Disconnect();
        battle.Run(seconds: 0.2);
        Assert.True(ann.IsAlive() && ann.CharData.isOffline);

        var again = new Guest(old.Session);
        Assert.Equal(ServerErrorCode.OK, again.Join("ann"));
        battle.Run(seconds: 0.1);
        Assert.Equal((again.Connection, true, false, 2), (ann.PlayedBy, ann.CharData.isReconnect, ann.CharData.isOffline, reconnects));
    }

    [Fact]
    public void A_session_counts_only_for_the_machine_that_showed_it_first_and_until_a_newer_one_is_shown()
    {
        _ = new DedicatedServer(new() { ["old"] = new FleetPlayer("ann", "team1"), ["new"] = new FleetPlayer("ann", "team1", Renewal: 1) });
        List<RemoteGuest> guests = [];
        foreach (var (session, host, isLetIn) in ((string, string, bool)[])
        [
            ("old", "127.0.0.1", true), ("old", "127.0.0.2", false), ("old", "127.0.0.1", true),
            ("new", "127.0.0.2", true), ("new", "127.0.0.1", false), ("old", "127.0.0.1", false), ("new", "127.0.0.2", true),
        ])
        {
            guests.Add(new RemoteGuest("ann", session, "team1", host));
            RemoteGuest.RunUntil(guests, () => guests[^1].IsLetIn != null, "the answer");
            Assert.Equal((session, host, isLetIn), (session, host, guests[^1].IsLetIn!.Value));
            if (isLetIn) RemoteGuest.RunUntil(guests, () => guests[^1].Character?.PlayedBy?.Host == host, "the character");
        }
        guests[0].AskForCharacter();
        var end = Time.Now + 1;
        RemoteGuest.RunUntil(guests, () => Time.Now > end, "an answer");
        Assert.Equal("127.0.0.2", guests[0].Character?.PlayedBy?.Host);
        guests.ForEach(static each => each.Dispose());
    }

    [Fact]
    public void Bots_are_fetched_once_however_many_humans_come()
    {
        var battle = TestBattle.Survival(bots: 3);
        battle.AddPlayer("ann");
        Assert.Equal(3, Assert.Single(battle.Backend.Sent<MultiAIDataReq>(ServerHttpManager.url_requestAIData)).AiCount);
        Assert.Equal(5, PlayerCount);
    }

    [Fact]
    public void One_client_plays_battle_after_battle_and_nothing_is_left_between_them()
    {
        // What lasts as long as the process is made at its first use, some of it only in Survival.
        TestBattle.Training().Leave();
        TestBattle.Survival().Begin().Leave();
        // The start screen takes its leave.
        GameWorld.Run(seconds: 5);
        var (listeners, objects) = (Listeners(), Objects());
        Assert.False(CommonConst.isServer || NetworkServer.IsActive);

        var survival = TestBattle.Survival();
        survival.AddBot("bot");
        survival.Begin().Run(seconds: 1);
        survival.Leave();
        var training = TestBattle.Training();
        Assert.Equal(1, PlayerCount);
        training.Leave();

        Assert.Equal(listeners, Listeners());
        Assert.Equal(objects, Objects());

        static string[] Listeners() => [.. EventCenter.theRouter.Select(static each => $"{each.Key} {each.Value.Length}").Order()];
        static string[] Objects() => [.. Scenes.FindComponents<Transform>().Where(static each => each.Parent == null).Select(static each => each.SceneObject.Name).Order()];
    }

    [Fact]
    public void A_second_entry_is_refused()
    {
        var battle = TestBattle.Training();
        BattleSceneHelper.EnterBattleScene(BattleEnterModel.RealMatch);
        Assert.EndsWith("已经在战斗中了", Assert.Single(GameWorld.TakeErrors()));
        Assert.True(battle.Player.IsAlive() && CommonConst.isHost);
    }

    [Theory]
    [InlineData("1999-9", "session", "127.0.0.1", AdmissionTexts.OtherBuild)]
    [InlineData("none", "session", "127.0.0.1", AdmissionTexts.OtherBuild)]
    [InlineData("1001-9", "session", "", AdmissionTexts.NeverConnected)]
    [InlineData("1001-9", "session", "nowhere.invalid", AdmissionTexts.NeverConnected)]
    [InlineData("1001-9", "", "127.0.0.1", AdmissionTexts.Refused)]
    [InlineData("1001-9", "session", "192.0.2.1", AdmissionTexts.CannotConnect)]
    public void A_battle_to_which_there_is_no_way_leads_back_to_the_lobby_with_a_word_on_why(string match, string session, string address, int text)
    {
        OpenLobby();
        Device.HasNetwork = () => text != AdmissionTexts.CannotConnect;
        LuaManager.instance!.lua!.Run($"require('Battle').join {{ PlayerId = 'ann', PlayerSessionId = '{session}', IpAddress = '{address}', Port = 1, RoundId = 'r', TeamId = 't', Status = '{match}' }}");
        GameWorld.RunUntil(static () => Scenes.FindObject("Canvas/MessageView") != null, "a word");
        Assert.Equal(LanguageUtil.GetDescTextByKey(text), Scenes.FindObject("Canvas/MessageView/box/text")!.Get<Text>()!.Value);
        Assert.False(BattleSceneHelper.IsInBattleScene);
        Assert.NotNull(LuaManager.getViewObj("LobbyView"));
        GameWorld.TakeErrors();
    }

    [Fact]
    public void Whoever_has_another_build_than_the_server_reads_so_and_keeps_his_place_for_when_he_has_the_right_one()
    {
        const byte OtherBuild = 2;
        var door = new EventBasedLiteNetListener();
        var server = new LiteNetManager(door);
        door.ConnectionRequestEvent += static request => request.Reject([OtherBuild]);
        server.Start();
        OpenLobby();
        var lua = LuaManager.instance!.lua!;
        lua.Run("has_given_up = false require('Matching').give_up = function() has_given_up = true end");
        lua.Run($"require('Battle').join {{ PlayerId = 'ann', PlayerSessionId = 'session', IpAddress = '127.0.0.1', Port = {server.LocalPort}, RoundId = 'r', TeamId = 't', Status = '1001-9' }}");
        GameWorld.RunUntil(
            () =>
            {
                server.PollEvents();
                return Scenes.FindObject("Canvas/MessageView") != null;
            },
            "a word");
        server.Stop();
        Assert.Equal(LanguageUtil.GetDescTextByKey(AdmissionTexts.OtherBuild), Scenes.FindObject("Canvas/MessageView/box/text")!.Get<Text>()!.Value);
        GameWorld.RunFrames(5);
        Assert.False(lua.Run<bool>("return has_given_up"));
        GameWorld.TakeErrors();
    }

    [Fact]
    public void Whoever_is_forced_out_reads_why_and_the_scripts_learn_the_reason_too()
    {
        var battle = TestBattle.Training();
        var texts = new EventTrace().Of(Events.QUITE_BATTLE_SCENE_FORCE);
        var lua = LuaManager.instance!.lua!;
        lua.Run("LuaEventCenter.on('QUITE_BATTLE_SCENE_FORCE', function(...) heard = { ... } end)");
        battle.Player.PlayedBy!.Send(new PlayerConnectMessage { code = ServerErrorCode.PlayedElsewhere });
        GameWorld.RunUntil(() => texts.Lines.Count > 0, "the end");
        var why = LanguageUtil.GetDescTextByKey(AdmissionTexts.PlayedElsewhere);
        Assert.Equal([$"QUITE_BATTLE_SCENE_FORCE {why} True"], texts.Lines);
        Assert.Equal($"{why} true {EForcedExit.PlayedElsewhere}", lua.Run<string>("return heard[1] .. ' ' .. tostring(heard[2]) .. ' ' .. tostring(heard[3])"));
        Assert.Contains("PlayedElsewhere", Assert.Single(GameWorld.TakeErrors()));
    }

    /// <summary>A question would wait for the start screen to go.</summary>
    static void OpenLobby()
    {
        TestBattle.OpenLobby();
        TestBattle.RunUntil(static () => Scenes.FindObject("Canvas/top/ResCheckView") == null, "the start screen to go");
    }

    /// <summary>The question comes unasked, so it takes no answer at first.</summary>
    static void Answer(string button)
    {
        GameWorld.Run(seconds: 1.1);
        Scenes.FindObject($"Canvas/MessageView/box/buttons/{button}")!.Get<Button>()!.Click();
    }

    [Fact]
    public void A_broken_connection_is_offered_three_times_and_then_the_player_leaves()
    {
        OpenLobby();
        LuaManager.instance!.lua!.Run("require('Battle').join_test_server()");
        NetworkManager manager = TavrinNetworkManager.Instance!;
        manager.OnClientConnect(LocalConnection.NewPair().OnClient);

        for (var i = 0; i < 3; i++)
        {
            Assert.Equal(LanguageUtil.GetDescTextByKey(AdmissionTexts.ReconnectQuestion), BreakAndRead());
            Assert.NotEqual(true, Scenes.FindObject("Canvas/WaitView")?.ActiveInScene);
            Assert.Null(Scenes.FindObject("Canvas/FlowMsgView"));
            Answer("confirm");
            GameWorld.RunFrames(1);
            Assert.True(NetworkClient.IsActive);
            Assert.Equal(LanguageUtil.GetDescTextByKey(AdmissionTexts.Reconnecting), Scenes.FindObject("Canvas/WaitView/text")!.Get<Text>()!.Value);
        }
        Assert.Equal(LanguageUtil.GetDescTextByKey(AdmissionTexts.ServerNotReady), BreakAndRead());
        Assert.False(BattleSceneHelper.IsInBattleScene);
        Assert.Equal(4, GameWorld.TakeErrors().Count);

        string BreakAndRead()
        {
            LuaHelper.ShowFlowText(AdmissionTexts.Reconnecting);
            manager.OnClientDisconnect(null);
            GameWorld.RunFrames(3);
            return Scenes.FindObject("Canvas/MessageView/box/text")!.Get<Text>()!.Value;
        }
    }

    [Theory]
    [InlineData(true, false, false), InlineData(false, false, false), InlineData(false, true, false), InlineData(false, true, true)]
    public void Whose_battle_has_ended_with_his_line_is_in_the_lobby_again_with_his_result_if_there_is_one(bool isStillOn, bool says, bool hasResult)
    {
        const int BattleOverText = 785;
        OpenLobby();
        LuaManager.instance!.lua!.Run($$"""
            require("Online").is_connected = true
            local looks = 0
            require("Matching").can_go_back = function()
                looks = looks + 1
                if looks > 1 then return {{(isStillOn ? "true" : "false")}} end -- his line to the lobby was cut too
            end
            require("Matching").way_back = function() return false end
            require("Matching").rank = function() return {{(hasResult ? "1" : "nil")}} end
            require("Battle").join { PlayerId = "ann", PlayerSessionId = "session", IpAddress = "127.0.0.1", Port = 1, RoundId = "r", TeamId = "t", Status = "1001-9" }
            """);
        NetworkManager manager = TavrinNetworkManager.Instance!;
        manager.OnClientConnect(LocalConnection.NewPair().OnClient);
        manager.OnClientDisconnect(null);
        GameWorld.RunFrames(3);
        if (says) Answer("confirm");
        GameWorld.Run(seconds: says ? 0.5 : 4.5);
        var said = Scenes.FindObject("Canvas/MessageView/box/text")?.Get<Text>()!.Value;
        Assert.Equal(hasResult ? null : LanguageUtil.GetDescTextByKey(isStillOn ? AdmissionTexts.ReconnectQuestion : BattleOverText), said);
        Assert.Equal(hasResult, HudRig.FindView("ResultView") != null);
        Assert.Equal(isStillOn, BattleSceneHelper.IsInBattleScene);
        GameWorld.TakeErrors();
    }

    [Theory, InlineData(1, "Victory"), InlineData(2, "Defeat"), InlineData(0, "Draw")]
    public void Who_misses_the_end_of_a_Team_battle_reads_who_has_won(int rank, string outcome)
    {
        OpenLobby();
        LuaManager.instance!.lua!.Run($$"""
            require("Online").is_connected = true
            local matching = require "Matching"
            matching.can_go_back = function() return false end
            matching.rank = function(round) return round == "r" and {{rank}} end
            require("Battle").join { PlayerId = "ann", PlayerSessionId = "session", IpAddress = "127.0.0.1", Port = 1, RoundId = "r", TeamId = "t", Status = "1003-13" }
            """);
        NetworkManager manager = TavrinNetworkManager.Instance!;
        manager.OnClientConnect(LocalConnection.NewPair().OnClient);
        manager.OnClientDisconnect(null);
        GameWorld.Run(seconds: 2.5);
        Assert.Equal("This battle is over\n" + outcome, Scenes.FindObject("Canvas/MessageView/box/text")?.Get<Text>()!.Value);
        GameWorld.TakeErrors();
    }

    [Fact]
    public void Who_trains_when_the_lobby_is_back_is_asked_afterwards_whether_to_go_back_until_that_battle_is_over()
    {
        const int ReturnQuestion = 6001, BattleOver = 785;
        var training = TestBattle.Training();
        LuaManager.instance!.lua!.Run("""
            require("Online").is_connected = true
            require("Matching").can_go_back = function() return { RoundId = "r", Status = "1003-13" } end
            require("Matching").rank = function(round) return round == "r" and 1 end
            LuaEventCenter.fire "LOBBY_LINK_CHANGE"
            """);
        training.Run(seconds: 0.5);
        Assert.Null(HudRig.FindView("MessageView"));
        training.Leave();
        training.Run(seconds: 0.5);
        Assert.Equal(LanguageUtil.GetDescTextByKey(ReturnQuestion), HudRig.FindView("MessageView/box/text")?.Get<Text>()!.Value);

        LuaManager.instance!.lua!.Run("require('Matching').can_go_back = function() return false end");
        GameWorld.Run(seconds: 2.5);
        Assert.Null(HudRig.FindView("MessageView"));
        Assert.Equal(LanguageUtil.GetDescTextByKey(BattleOver) + "\nVictory", HudRig.FindView("FlowMsgView/text")?.Get<Text>()!.Value);
    }

    [Fact]
    public void Whoever_loses_his_line_in_a_battle_and_gives_up_leaves_nothing_of_its_map_behind()
    {
        const string Map = "ThreshingFloor";
        OpenLobby();
        using var server = new PretendServer(model: 1003, map: 3, match: 13);
        LuaManager.instance!.lua!.Run($"require('Battle').join {{ PlayerId = 'ann', PlayerSessionId = 'session', IpAddress = '127.0.0.1', Port = {server.Port}, RoundId = 'r', TeamId = 't', Status = '1003-13' }}");
        GameWorld.RunUntil(() => server.IsAskedForCharacter, "the map to be loaded");
        Assert.Equal(("ann", "session", "r", "t"), (server.Player.PlayerID, server.Player.PlayerSessionID, server.Player.RoundId, server.Player.TeamId));
        Assert.NotNull(Scenes.Find(Map));

        server.Dispose();
        GameWorld.RunUntil(static () => Scenes.FindObject("Canvas/MessageView") != null, "the question");
        Assert.NotNull(Scenes.Find(Map));
        Answer("cancel");
        TestBattle.RunUntil(static () => !BattleSceneHelper.IsInBattleScene && LuaManager.getViewObj("LobbyView") != null, "the lobby");
        GameWorld.RunFrames(5);
        Assert.Null(Scenes.Find(Map));
        GameWorld.TakeErrors();
    }

    [Fact]
    public void Behind_the_question_he_sees_the_map_and_whoever_would_rather_not_reconnect_is_in_the_lobby_again()
    {
        OpenLobby();
        LuaManager.instance!.lua!.Run("require('Battle').join_test_server()");
        NetworkManager manager = TavrinNetworkManager.Instance!;
        manager.OnClientConnect(LocalConnection.NewPair().OnClient);
        var player = new SceneObject("player");
        var view = new SceneObject("view", player) { Tag = ETag.FpCamera }.Add<Camera>();
        manager.OnClientDisconnect(null);
        player.Destroy();
        GameWorld.RunFrames(3);
        Assert.True(view.IsRunning);
        Answer("cancel");
        TestBattle.RunUntil(static () => !BattleSceneHelper.IsInBattleScene && LuaManager.getViewObj("LobbyView") != null, "the lobby");
        Assert.False(view.IsAlive());
        Assert.Null(Scenes.FindObject("Canvas/MessageView"));
        Assert.Single(GameWorld.TakeErrors());
    }

    [Theory, InlineData("session"), InlineData("character"), InlineData("control")]
    public void Whoever_is_refused_on_his_way_into_a_battle_reads_why_in_the_lobby(string step)
    {
        const int NoLobbyText = 6000;
        var server = TestBattle.Training().Player.PlayedBy!;
        if (step == "session") server.Send(new AuthResponseMessage(1, ""));
        else if (step == "character") server.Send(new PlayerCreateRspMessage(ServerErrorCode.HasDied));
        else server.Send(new ConnectPlayerRspMessage(ServerErrorCode.HasDied));
        TestBattle.RunUntil(static () => !BattleSceneHelper.IsInBattleScene && Scenes.FindObject("Canvas/MessageView") != null, "a word in the lobby");
        // Another session would come from the lobby, and there is none.
        var why = step == "session" ? NoLobbyText : AdmissionTexts.HasDied;
        Assert.Equal(LanguageUtil.GetDescTextByKey(why), Scenes.FindObject("Canvas/MessageView/box/text")!.Get<Text>()!.Value);
        GameWorld.TakeErrors();
    }
}
