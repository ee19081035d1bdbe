using System.Collections.Concurrent;
using System.Net.Sockets;
using System.Text.RegularExpressions;
using Md;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Lobby;
using Tavrin.Net;
using static Tavrin.Net.ServerHttpManager;

namespace Tavrin.Services.Tests.Lobby;

/// <summary>From the login through match, fleet and backend to the result.</summary>
public sealed class LobbyRoadTests : IDisposable
{
    const string Solo = "1001-9", Duo = "1001-10", Squad = "1001-11", Against = "1003-13";

    readonly TestServices services = new();

    public void Dispose() => services.Dispose();

    static BattleTeamModel Team(string playerId, int endTime, int kills = 0) =>
        new() { TeamId = playerId, Players = [new() { PlayerId = playerId, EndTime = endTime, BattleData = new() { KillNum = kills } }] };

    static (int, int) HeadAndJacket(CharacterDataRsp player) =>
        (player.EquipID!.Find(static id => Configs.Avatar[id].Part == (int)AvatarPartType.headWear), player.EquipID!.Find(static id => Configs.Avatar[id].Part == (int)AvatarPartType.topCloth));

    [Fact]
    public void A_message_needs_a_sender_who_has_logged_in_and_a_receiver_who_is_there()
    {
        var ann = services.LogIn("ann");
        Assert.Equal(STATUS_CODE.ErrNoLogin, services.Connect().Status(To(ann.Id)));
        Assert.Equal(STATUS_CODE.ErrCommon, ann.Status(To("nobody")));
        Assert.Equal(STATUS_CODE.ErrValidate, ann.Status(new SendChatMessage()));

        static SendChatMessage To(string id) => new() { Message = new() { ChatType = CHAT_TYPE.Friend, ToUserId = id, MsgBody = Google.Protobuf.ByteString.CopyFromUtf8("hi") } };
    }

    [Fact]
    public void A_lone_player_is_matched_at_once_plays_and_gets_his_result_and_the_server_takes_the_next_round()
    {
        const int Hoodie = 50001003;
        var server = services.NextServer();
        var ann = services.LogIn("ann");
        // The clothes that the second bot would have.
        ann.Status(new GetBattleDataInfo(), $$"""{ "Sex": 2, "Outfit": 0, "Outfits": [[50000101, {{Hoodie}}]] }""");
        ann.Wish(Solo);
        var session = server.Activate(port: 7001);
        var battle = ann.Join();

        Assert.Equal((Solo, 1, 50, 1, 1), (session.MatchCode, session.MinCount, session.MaxCount, session.PlayerCount, session.mapID));
        Assert.Equal((ann.Id, "127.0.0.1", 7001ul, session.RoundId), (battle.PlayerId, battle.IpAddress, battle.Port, battle.RoundId));
        Assert.Equal(new FleetPlayer(ann.Id, battle.TeamId), server.Fleet.AcceptPlayerSession(battle.PlayerSessionId));
        Assert.Null(server.Fleet.AcceptPlayerSession(ann.Id));

        var api = session.BattleApiServer;
        var character = services.Post<CharacterDataRsp>(api + url_requestCharacterData, new CharacterDataReq { playerID = ann.Id }).Data!;
        Assert.Equal(ann.Id, character.RoleInfo!.UID);
        var bots = services.Post<MultiAIDataRsp>(api + url_requestAIData, new MultiAIDataReq { RoundId = session.RoundId, AiCount = 49 }).Data!;
        Assert.Equal((49, 49), (bots.AiDatas!.DistinctBy(bot => bot.RoleInfo!.RoleName).Count(), bots.AiTeamList!.Count));
        Assert.Equal(50, bots.AiDatas!.Append(character).DistinctBy(HeadAndJacket).Count());
        Assert.DoesNotContain(bots.AiDatas!, static bot => bot.EquipID!.Contains(Hoodie));
        services.Post(api + url_battleStart, new BattleStartReq { RoundId = session.RoundId });
        // A question on the screen looks again and again, and only going back takes a session.
        for (var look = 0; look < 3; look++) Assert.True(ann.CanGoBack);
        var way = ann.WayBack!;
        Assert.Equal(new FleetPlayer(ann.Id, battle.TeamId, Renewal: 1), server.Fleet.AcceptPlayerSession(way.PlayerSessionId));
        Assert.Equal(battle, new JoinBattleRsp(way) { PlayerSessionId = battle.PlayerSessionId });
        // Another has died. She still plays, and the place that she is sure of is not yet hers.
        services.Post(api + url_updateBattleData, new BattleAllData { RoundId = session.RoundId, Teams = [Team("bot1", 90), Team(ann.Id, 0)] });
        Assert.Equal(STATUS_CODE.ErrBattleSummaryNoComplete, ann.Status(new GetSummary { RoundId = session.RoundId }));

        services.Post(api + url_battleEnd, new BattleAllData { RoundId = session.RoundId, Teams = [Team("bot1", 90), Team(ann.Id, 100, kills: 3), Team("bot2", 110)] });
        // What was sent before the end and comes after it.
        services.Post(api + url_updateBattleData, new BattleAllData { RoundId = session.RoundId, Teams = [Team(ann.Id, 0, kills: 2)] });
        var summary = ann.Ask<GetSummaryRsp>(new GetSummary { RoundId = session.RoundId });
        var result = summary.BattleSummary;
        Assert.Equal((2, 3), (result.Rank, result.Players[0].BattleData.KillNum));
        Assert.Equal((3, 3, ann.Id), (ann.TeamsOf(session.RoundId!), summary.RoundPlayerCount, Assert.Single(summary.PlayerInfo).Player.UID));
        Assert.Null(ann.WayBack);
        Assert.False(ann.CanGoBack);

        server.Fleet.TerminateGameSession();
        ann.Wish(Solo);
        Assert.NotEqual(session.RoundId, server.Activate().RoundId);
        Assert.Null(server.Fleet.AcceptPlayerSession(battle.PlayerSessionId));
        Assert.NotNull(server.Fleet.AcceptPlayerSession(ann.Join().PlayerSessionId));

        Assert.Equal(200, services.Post(api + url_FinishBattle, new BattleFinishReq { RoundId = session.RoundId }));
        services.Pass(seconds: 11);
        Assert.Equal(401, services.Post(api + url_FinishBattle, new BattleFinishReq { RoundId = session.RoundId }));
    }

    [Fact]
    public void The_end_of_a_battle_that_she_has_left_does_not_hide_the_result_of_her_next()
    {
        var server = services.NextServer();
        var (ann, bob) = (services.LogIn("ann"), services.LogIn("bob"));
        foreach (var player in (TestServices.Client[])[ann, bob]) player.Wish(Duo, "nest");
        services.Pass(seconds: 1);
        var duo = server.Activate();
        ann.Wish(Solo);
        var solo = services.NextServer().Activate();

        services.Post(solo.BattleApiServer + url_battleEnd, new BattleAllData { RoundId = solo.RoundId, Teams = [Team(ann.Id, 90)] });
        services.Post(duo.BattleApiServer + url_battleEnd, new BattleAllData { RoundId = duo.RoundId, Teams = [Team(ann.Id, 50), Team(bob.Id, 100)] });

        Assert.Equal((solo.RoundId, duo.RoundId), (ResultOf(ann, solo), ResultOf(bob, duo)));

        static string ResultOf(TestServices.Client player, GameSessionActiveMsg battle) => player.Ask<GetSummaryRsp>(new GetSummary { RoundId = battle.RoundId }).RoundId;
    }

    [Fact]
    public void The_queue_waits_for_the_others_in_the_lobby_but_not_for_ever()
    {
        var server = services.NextServer();
        var (ann, bob, idle) = (services.LogIn("ann"), services.LogIn("bob"), services.LogIn("idle"));
        ann.Wish(Duo, "nest");
        bob.Wish(Duo, "nest");
        services.Pass(seconds: 19);
        Assert.Empty(ann.Match.MatchedPlayerIds);
        services.Pass(seconds: 1);
        var session = server.Activate();
        var battle = ann.Join();
        Assert.Equal(battle.TeamId, bob.Join().TeamId);
        Assert.Null(idle.WayBack);

        // Only Ann has a character when the battle starts.
        services.Post(session.BattleApiServer + url_requestCharacterData, new CharacterDataReq { playerID = ann.Id });
        services.Post(session.BattleApiServer + url_battleStart, new BattleStartReq { RoundId = session.RoundId });
        Assert.Equal(STATUS_CODE.ErrJoinBattle, bob.Status(new JoinBattle { GameServerSessionId = battle.GameServerSessionId }));
        Assert.Equal(battle.RoundId, services.LogIn("ann").WayBack?.RoundId);
        Assert.Equal(STATUS_CODE.ErrAlrealyLogin, ann.Status(new Heartbeat()));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_search_waits_for_a_friend_in_the_lobby_until_he_comes_or_one_goes_without_him(bool comes)
    {
        var server = services.NextServer();
        var (ann, bob) = (services.LogIn("ann"), services.LogIn("bob"));
        Assert.Equal("[]", bob.Team("Tigers "));
        ann.Wish(Duo, " tigers");
        Assert.Equal($$"""[{"Id":"{{ann.Id}}","Name":"Player","Does":"waits","Match":"1001-10","Search":0}]""", bob.Team("Tigers "));
        services.Pass(seconds: 30);
        Assert.Equal(("Player", 0), (ann.Awaited, ann.Match.MatchedPlayerIds.Count));
        bob.Decline("tigers", "70");
        Assert.Equal("Player", ann.Awaited);
        bob.Decline("tigers", "70 0");
        Assert.Equal(("", "Player"), (ann.Awaited, ann.AwaitedBut("Declined")));

        if (comes) bob.Wish(Duo, "TIGERS");
        else ann.GoWithoutFriends();
        services.Pass(seconds: 1);
        server.Activate();
        var team = ann.Join().TeamId;
        if (comes) Assert.Equal(team, bob.Join().TeamId);
        else Assert.Equal($$"""[{"Id":"{{ann.Id}}","Name":"Player","Does":"fights","Match":"","Search":0}]""", bob.Team("tigers"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_search_goes_on_waiting_for_a_friend_who_starts_his_game_again(bool comesBack)
    {
        var server = services.NextServer();
        var (ann, bob) = (services.LogIn("ann"), services.LogIn("bob"));
        bob.Team("tigers");
        ann.Wish(Duo, "tigers");
        bob.Dispose();
        Assert.True(SpinWait.SpinUntil(() => ann.Team("tigers") == "[]", TimeSpan.FromSeconds(60)));
        services.Pass(seconds: 29);
        Assert.Equal(("Player", 0), (ann.AwaitedBut("Offline"), ann.Match.MatchedPlayerIds.Count));
        if (comesBack)
        {
            bob = services.LogIn("bob");
            services.Pass(seconds: 30);
            Assert.Contains("\"Match\":\"1001-10\"", bob.Team("tigers"));
            bob.Wish(Duo, "tigers");
        }
        services.Pass(seconds: 1);
        server.Activate();
        var team = ann.Join().TeamId;
        if (comesBack) Assert.Equal(team, bob.Join().TeamId);
    }

    [Fact]
    public void Of_eleven_players_the_two_who_are_friends_stay_together()
    {
        services.NextServer();
        var (ann, bob) = (services.LogIn("ann"), services.LogIn("bob"));
        bob.Team("tigers");
        TestServices.Client[] others = [.. Enumerable.Range(1, 9).Select(i => services.LogIn($"player{i}"))];
        foreach (var other in others) other.Wish(Against);
        ann.Wish(Against, "tigers");
        bob.Wish(Against, "tigers");
        services.Pass(seconds: 1);
        Assert.Equal([ann.Id, bob.Id], ann.Match.MatchedPlayerIds);
        Assert.Equal(others.Select(static other => other.Id), others[0].Match.MatchedPlayerIds);
    }

    [Fact]
    public void Friends_invite_to_the_match_that_the_first_of_them_chose_and_who_comes_late_waits_for_those_who_fight()
    {
        const string Invited = "\"Match\":\"1001-10\"";
        var server = services.NextServer();
        var (ann, bob, cy) = (services.LogIn("ann"), services.LogIn("bob"), services.LogIn("cy"));
        ann.Wish(Duo, "tigers");
        services.Pass(seconds: 1);
        bob.Wish(Against, "tigers");
        Assert.Equal("Player", ann.AwaitedBut("Elsewhere"));
        Assert.Equal((false, true, true), (ann.Team("tigers").Contains("1003"), bob.Team("tigers").Contains(Invited), cy.Team("tigers").Contains(Invited)));

        bob.Wish(Duo, "tigers");
        Assert.DoesNotContain(Invited, cy.Team("tigers"));
        services.Pass(seconds: 30);
        server.Activate();
        ann.Join();
        cy.Wish(Duo, "tigers");
        services.Pass(seconds: 30);
        Assert.Equal(("", "Player, Player", 0), (cy.Awaited, cy.AwaitedBut("Busy"), cy.Match.MatchedPlayerIds.Count));
        ann.Ask<DelPlayerBattleSessionRsp>(new DelPlayerBattleSession());
        Assert.Equal("Player", cy.Awaited);
    }

    [Fact]
    public void Friends_who_press_Play_before_they_see_each_other_are_invited_to_the_largest_team_or_the_first_mode()
    {
        var (ann, bob, cy) = (services.LogIn("ann"), services.LogIn("bob"), services.LogIn("cy"));
        ann.Wish(Solo, "tigers");
        bob.Wish(Duo, "tigers");
        cy.Wish(Squad, "tigers");
        Assert.Equal((Squad, Squad, ""), (InvitationTo(ann), InvitationTo(bob), InvitationTo(cy)));

        // In another mode, one comes to the two others, though he was there before the second of them.
        ann.Wish(Squad, "tigers");
        bob.Wish(Against, "tigers");
        cy.Wish(Squad, "tigers");
        Assert.Equal(("", $"{Squad} {Squad}", ""), (InvitationTo(ann), InvitationTo(bob), InvitationTo(cy)));

        static string InvitationTo(TestServices.Client player) => string.Join(" ", Regex.Matches(player.Team("tigers"), "[0-9]+-[0-9]+"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_server_that_hangs_is_replaced(bool hangs)
    {
        var server = services.NextServer();
        server.Hangs = hangs;
        for (var i = 0; i < 3; i++)
        {
            server.WaitForReport();
            services.Pass(seconds: 25);
        }
        Assert.Equal(hangs, server.HasEnded);
        if (hangs) services.NextServer();
    }

    [Fact]
    public void A_server_that_cannot_start_holds_up_no_match_on_the_others()
    {
        var server = services.NextServer();
        services.HasFullDisk = true;
        var ann = services.LogIn("ann");
        ann.Wish(Solo);
        server.Activate();
        ann.Join();
        services.HasFullDisk = false;
        services.Pass(11);
        services.NextServer();
    }

    [Fact]
    public void Who_leaves_a_battle_of_two_sides_or_is_late_for_it_is_sent_to_his_friends_while_it_runs()
    {
        var server = services.NextServer();
        var (ann, bob, slow) = (services.LogIn("ann"), services.LogIn("bob"), services.LogIn("slow"));
        foreach (var player in (TestServices.Client[])[ann, bob, slow]) player.Wish(Against, "tigers");
        services.Pass(seconds: 1);
        var session = server.Activate();
        var (hers, his) = (ann.Join(), bob.Join());
        foreach (var player in (string[])[ann.Id, bob.Id]) services.Post(session.BattleApiServer + url_requestCharacterData, new CharacterDataReq { playerID = player });
        services.Post(session.BattleApiServer + url_battleStart, new BattleStartReq { RoundId = session.RoundId });

        // He has slept until a bot got his place.
        services.Post(session.BattleApiServer + url_cleaPlayerBattleSession, new RequestClearPlayerSessionData { PlayerId = bob.Id });
        Assert.Equal(his.RoundId, bob.WayBack?.RoundId);

        bob.Ask<DelPlayerBattleSessionRsp>(new DelPlayerBattleSession());
        Assert.Null(bob.WayBack);
        foreach (var other in (string[])["lions", ""])
        {
            bob.Wish(Against, other);
            Assert.NotEqual(MATCH_STATUS.MatchCompleted, bob.Match.Status);
        }
        bob.Wish(Against, "Tigers");
        Assert.Equal((his.RoundId, hers.TeamId), (bob.Join().RoundId, his.TeamId));
        // One whose machine was too slow for the warm-up has never been there.
        Assert.Equal(his.RoundId, slow.Join().RoundId);
        slow.Wish(Against, "tigers");
        Assert.Equal(his.RoundId, slow.Join().RoundId);

        // A friend who waits comes before those who fight.
        var late = services.LogIn("late");
        late.Wish(Against, "tigers");
        bob.Wish(Against, "tigers");
        Assert.NotEqual(MATCH_STATUS.MatchCompleted, bob.Match.Status);
        late.Cancel();
        bob.Wish(Against, "tigers");
        Assert.Equal(his.RoundId, bob.Join().RoundId);

        bob.Ask<DelPlayerBattleSessionRsp>(new DelPlayerBattleSession());
        services.Post(session.BattleApiServer + url_battleEnd, new BattleAllData { RoundId = session.RoundId });
        bob.Wish(Against, "tigers");
        Assert.NotEqual(MATCH_STATUS.MatchCompleted, bob.Match.Status);
    }

    [Theory]
    [InlineData(Against, "")]
    [InlineData(Against, "mine")]
    [InlineData(Solo, "")]
    public void Who_has_left_a_fight_against_his_friend_finds_it_again_until_she_has_gone_too(string match, string code)
    {
        var (ann, bob) = (services.LogIn("ann"), services.LogIn("bob"));
        ann.Wish(match, "hers");
        bob.Wish(match, code);
        services.Pass(seconds: 1);
        ChangeHisMind();
        var server = services.NextServer();
        services.Pass(seconds: 1);
        ChangeHisMind();
        var session = server.Activate();
        var (hers, his) = (ann.Join(), bob.Join());
        Assert.Equal((2, his.RoundId), (session.PlayerCount, hers.RoundId));
        Assert.NotEqual(hers.TeamId, his.TeamId);
        bob.Ask<DelPlayerBattleSessionRsp>(new DelPlayerBattleSession());
        // There he cannot fight beside her.
        bob.Wish(match, "hers");
        Assert.NotEqual(MATCH_STATUS.MatchCompleted, bob.Match.Status);
        bob.Wish(match, code);
        var again = bob.Join();
        Assert.Equal((his.RoundId, his.TeamId), (again.RoundId, again.TeamId));
        foreach (var player in (TestServices.Client[])[ann, bob]) player.Ask<DelPlayerBattleSessionRsp>(new DelPlayerBattleSession());
        bob.Wish(match, code);
        Assert.NotEqual(MATCH_STATUS.MatchCompleted, bob.Match.Status);

        void ChangeHisMind()
        {
            bob.Cancel();
            bob.Wish(match, code);
        }
    }

    [Fact]
    public void The_log_names_players_and_modes_as_they_read_them()
    {
        var log = new ConcurrentQueue<string>();
        EngineLog.Written += (_, text, _) => log.Enqueue(text);
        var ann = services.LogIn("ann");
        ann.Status(new GetBattleDataInfo(), """{ "Name": "Player833" }""");
        ann.Status(new GetBattleDataInfo(), """{ "Name": "Ann" }""");
        ann.Wish(Solo);
        services.Pass(seconds: 1);
        Assert.Contains("Player833 is now called Ann.", log);
        Assert.Contains(log, static line => line.EndsWith(" is Survival in teams of 1, for Ann.", StringComparison.Ordinal));
    }

    [Fact]
    public void A_match_tries_a_second_server_and_then_gives_up()
    {
        var dying = services.NextServer();
        var ann = services.LogIn("ann");
        ann.Wish(Solo);
        var round = dying.NextSession().RoundId;
        dying.Kill();

        var slow = services.NextServer();
        Assert.Equal(round, slow.NextSession().RoundId);
        services.Pass(seconds: 61);
        Assert.True(slow.HasEnded);
        Assert.Equal(MATCH_STATUS.MatchTimeout, ann.Match.Status);
    }

    [Fact]
    public void While_all_four_servers_are_busy_a_match_waits_and_can_be_cancelled()
    {
        for (var i = 0; i < 4; i++)
        {
            var server = services.NextServer();
            var player = services.LogIn($"player{i}");
            player.Wish(Solo);
            services.Post(server.Activate().BattleApiServer + url_requestCharacterData, new CharacterDataReq { playerID = player.Id });
        }
        services.Pass(seconds: 16);
        // Nobody waits for the end of a battle that he has left himself.
        var first = services.LogIn("player0");
        first.Wish(Solo);
        services.NextServer().Activate();
        Assert.NotNull(first.Join());
        var late = services.LogIn("late");
        late.Wish(Solo);
        services.Pass(seconds: 1);
        Assert.Equal((MATCH_STATUS.MatchWaitting, "4"), (late.Match.Status, late.BattlesBefore));
        late.Cancel();
        Assert.Equal(MATCH_STATUS.MatchCanceled, late.Match.Status);
    }

    [Fact]
    public void Four_who_ask_for_battles_and_stay_away_hold_up_nobody_for_long()
    {
        for (var i = 0; i < 4; i++)
        {
            var server = services.NextServer();
            services.LogIn($"idler{i}").Wish(Solo);
            server.Activate();
        }
        services.Pass(seconds: 16);
        var ann = services.LogIn("ann");
        ann.Wish(Solo);
        services.NextServer().Activate();
        Assert.NotNull(ann.Join());
    }

    [Fact]
    public void A_clock_that_is_set_and_a_machine_that_sleeps_end_no_battle()
    {
        var server = services.NextServer();
        var ann = services.LogIn("ann");
        ann.Wish(Solo);
        server.Activate();
        var battle = ann.Join();
        services.Date += TimeSpan.FromHours(1);
        services.Sleep(seconds: 3600);
        Assert.Equal((battle.RoundId, false), (ann.WayBack?.RoundId, server.HasEnded));
    }

    [Fact]
    public void Against_fills_both_sides_and_keeps_a_spare_for_each_human()
    {
        var server = services.NextServer();
        var ann = services.LogIn("ann");
        ann.Wish(Against);
        var session = server.Activate();
        var own = ann.Join().TeamId;
        var teams = services.Post<MultiAIDataRsp>(session.BattleApiServer + url_requestAIData, new MultiAIDataReq { RoundId = session.RoundId, AiCount = 1 }).Data!.AiTeamList!;
        Assert.Equal(["11112", "11111"], teams.OrderBy(team => team.TeamId != own).Select(team => string.Concat(team.Players!.Select(bot => bot.PlayerType))));
    }

    [Theory]
    [InlineData("- - -", 1, false, "1 2 3")]
    [InlineData("a - a - a", 2, false, "1 3 1 3 2")]
    [InlineData("- - - -", 5, true, "1 2 1 2")]
    [InlineData("- a a a -", 5, true, "2 1 1 1 2")]
    [InlineData("a a a", 2, true, "1 1 2")]
    public void Friends_stay_together_and_the_others_fill_up(string keys, int teamSize, bool hasTwoSides, string teams) =>
        Assert.Equal(teams, string.Join(' ', Matching.TeamRules.Assign([.. keys.Split(' ').Select(key => key.Trim('-'))], teamSize, hasTwoSides)).Replace("team", ""));

    [Fact]
    public void Of_a_profile_only_what_the_tables_know_is_believed()
    {
        var ann = services.LogIn("ann");
        Assert.Equal(0, (int)ann.Status(new GetBattleDataInfo(), $$"""
            { "Name": "<b>{{new string('a', 40)}}", "Sex": 2, "Outfit": 9, "Outfits": [{}, [50001001, 30100003, 7]], "Motions": [80101001, 1], "WeaponSkins": {},
              "ActiveSkill": 60201001, "PassiveSkills": [60121001, 60201002, 60121002, 60121003, 60121004] }
            """));
        var data = services.Post<CharacterDataRsp>(services.Backend + url_requestCharacterData, new CharacterDataReq { playerID = ann.Id }, ann.Token).Data!;

        Assert.Equal(("b" + new string('a', PlayerLimits.LettersOfName - 1), 2), (data.RoleInfo!.RoleName, data.RoleInfo.Sex));
        Assert.Equal((PlayerLimits.Outfits - 1, PlayerLimits.Outfits), (data.AvatarSetting!.CurrSetting, data.AvatarSetting.SettingData!.Length));
        Assert.Equal([50001001], data.AvatarSetting.SettingData[1].EquipID!.Except(data.AvatarSetting.SettingData[0].EquipID!));
        Assert.Equal([80101001], data.ExpressionActions);
        Assert.Equal([60201001, .. new[] { 60121001, 60121002, 60121003, 60121004 }.Take(PlayerLimits.PassiveSkills)], data.CardSkillIds);
        Assert.Equal([100101], data.InitiativeSkillLevelIds);
    }

    [Fact]
    public void What_is_refused_changes_nothing()
    {
        var server = services.NextServer();
        var ann = services.LogIn("ann");
        ann.Wish(Solo);
        var session = server.Activate();
        var battle = ann.Join();
        var (stranger, bob) = (services.Connect(), services.LogIn("bob"));
        var (api, open) = (session.BattleApiServer, services.Backend);
        var end = new BattleAllData { RoundId = session.RoundId, Teams = [Team(ann.Id, 1)] };

        (string What, int Wanted, int Got)[] table =
        [
            ("no login", (int)STATUS_CODE.ErrNoLogin, (int)stranger.Status(new DoMatch { MatchCode = { Solo } })),
            ("a short secret", (int)STATUS_CODE.ErrLoginAccountEmpty, (int)stranger.Status(new Login { Token = "ann" })),
            ("a game of another version", (int)STATUS_CODE.ErrCommon, (int)stranger.Status(new Login { Token = new string('.', 32) })),
            ("an unknown command", (int)STATUS_CODE.ErrCommon, (int)bob.Status(new GetMailList())),
            ("an unknown match", (int)STATUS_CODE.ErrDoMatch, (int)bob.Status(new DoMatch { MatchCode = { "1001-13" } })),
            ("another's match", (int)STATUS_CODE.ErrCancelMatch, (int)bob.Status(new CancelMatch { MatchRequestId = ann.Match.MatchRequestId })),
            ("another's battle", (int)STATUS_CODE.ErrJoinBattle, (int)bob.Status(new JoinBattle { GameServerSessionId = battle.GameServerSessionId })),
            ("a profile that is no JSON", (int)STATUS_CODE.ErrValidate, (int)bob.Status(new GetBattleDataInfo(), "{")),
            ("a wrong key", 401, services.Post($"{open}/guess{url_battleEnd}", end)),
            ("a wrong token", 401, services.Post(open + url_battleEnd, end, "guess")),
            ("a host's report on a matched round", 401, services.Post(open + url_battleEnd, end, ann.Token)),
            ("a host who reads another player", 401, services.Post(open + url_requestCharacterData, new CharacterDataReq { playerID = ann.Id }, bob.Token)),
            ("a host who gives up another player", 401, services.Post(open + url_cleaPlayerBattleSession, new RequestClearPlayerSessionData { PlayerId = ann.Id }, bob.Token)),
            ("a key for another round", 401, services.Post(api + url_battleEnd, new BattleAllData { RoundId = "other" })),
            ("a player of another round", 401, services.Post(api + url_requestCharacterData, new CharacterDataReq { playerID = bob.Id })),
            ("a report from this machine without the key is dropped", 200, services.Post(open + url_battleEnd, end)),
            ("no JSON", 400, services.Post(api + url_battleEnd, "{\"RoundId\":")),
            ("too long", 413, services.Post(api + url_battleEnd, ToJson(end) + new string(' ', 1 << 20))),
            ("no such route", 404, services.Post(api + "/api/battle/Win", end)),
        ];

        Assert.All(table, row => Assert.Equal(row.Wanted, row.Got));
        Assert.Equal(battle.RoundId, ann.WayBack?.RoundId);
        Assert.Equal(STATUS_CODE.ErrBattleSummaryNoComplete, ann.Status(new GetSummary { RoundId = session.RoundId }));
    }

    [Fact]
    public void Who_talks_nonsense_or_too_much_is_put_out_and_the_others_stay()
    {
        var ann = services.LogIn("ann");
        var huge = new BasePackage(new byte[8]).Marshal();
        huge[5] = 1;
        foreach (var nonsense in (byte[][])["GET / HTTP/1.1\r\n\r\n"u8.ToArray(), new BasePackage([255, 255, 255]).Marshal(), huge])
        {
            using var stranger = new TcpClient("127.0.0.1", services.Ports[0]);
            stranger.Client.Send(nonsense);
            Assert.True(stranger.Client.Poll(TimeSpan.FromSeconds(60), SelectMode.SelectRead));
        }
        Assert.Equal(0, (int)ann.Status(new Heartbeat()));
    }

    [Fact]
    public void Who_guesses_team_codes_soon_has_to_wait_and_the_friends_notice_nothing()
    {
        var (ann, bob, stranger) = (services.LogIn("ann"), services.LogIn("bob"), services.LogIn("stranger"));
        ann.Team("0042");
        var before = bob.Team("0042");
        Assert.All(Enumerable.Range(0, 50), code => Assert.Equal("[]", stranger.Team($"{code:0000}")));
        Assert.Equal(STATUS_CODE.ErrDoMatch, stranger.Status(new DoMatch { MatchCode = { Duo }, TeamKey = "0042" }));
        Assert.Equal(before, bob.Team("0042"));
        services.Pass(seconds: 6);
        Assert.Equal(2, Regex.Count(stranger.Team("0042"), "Name"));
    }

    [Fact]
    public void What_strangers_tell_the_lobby_does_not_fill_its_memory()
    {
        var ann = services.LogIn("ann");
        var numbers = string.Join(' ', Enumerable.Repeat("7", 30_000));
        var before = GC.GetTotalMemory(forceFullCollection: true);
        for (var i = 0; i < 30; i++)
        {
            using var stranger = services.LogIn($"stranger{i}");
            stranger.Decline("", numbers);
        }
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true), 0, before + 5_000_000);
        Assert.Equal("[]", ann.Team(""));
    }

    [Fact]
    public void Who_has_long_been_away_is_forgotten_unless_a_battle_waits_for_him()
    {
        var state = new Services.Lobby.LobbyState(new Catalog(), services);
        var kind = state.Catalog.FindMatch(Solo)!;
        foreach (var i in Enumerable.Range(0, 1000)) Add($"{i}");
        var round = new Matching.Round(kind, 1);
        round.Seats.Add(new Matching.Seat(round, Add("fighter"), "team1"));
        state.Rounds.Add(round);
        state.ForgetAbsent();
        Assert.Equal(501, state.Players.Count);
        for (var second = 0; second <= 600; second++)
        {
            services.Sleep(1);
            state.Clock.Tick();
        }
        state.ForgetAbsent();
        Assert.Equal(["fighter"], state.Players.Keys);

        Services.Lobby.LobbyPlayer Add(string id) => state.Players[id] = new(id, Services.Lobby.Profile.Plain(state.Catalog, id));
    }

    [Fact]
    public void Of_one_address_only_so_many_connections_are_served_at_a_time()
    {
        var ann = services.LogIn("ann");
        TcpClient[] strangers = [.. Enumerable.Range(0, 70).Select(_ => new TcpClient("127.0.0.1", services.Ports[0]))];
        Assert.True(SpinWait.SpinUntil(() => strangers.Count(IsClosed) == 7, TimeSpan.FromSeconds(60)));
        Assert.Equal(0, (int)ann.Status(new Heartbeat()));
        foreach (var stranger in strangers) stranger.Dispose();
        Assert.True(SpinWait.SpinUntil(() =>
        {
            using var next = new TcpClient("127.0.0.1", services.Ports[0]);
            return !next.Client.Poll(TimeSpan.FromMilliseconds(100), SelectMode.SelectRead);
        }, TimeSpan.FromSeconds(60)));

        static bool IsClosed(TcpClient client) => client.Client.Poll(0, SelectMode.SelectRead);
    }

    /// <summary>Whoever listens to all networks is also reached by this second address of the machine.</summary>
    [Fact]
    public void Services_that_nobody_has_opened_hear_no_other_machine() =>
        Assert.All(services.Ports, static port => Assert.Throws<SocketException>(() => new TcpClient("127.0.0.2", port)));

    [Fact]
    public void Another_machine_without_key_or_token_may_not_even_read()
    {
        var backend = new Backend.BattleBackend(new Services.Lobby.LobbyState(new Catalog(), TimeProvider.System));
        var answer = backend.Answer(new Http.HttpCall("POST", url_requestCharacterData, Token: "", IsLocal: false, """{"playerID":"ann"}"""u8.ToArray()));
        Assert.Equal(401, ((App.HttpRespondModel)answer.Body).Code);
    }
}
