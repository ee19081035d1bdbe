/*
 * Checks the JSON and the requests that pass from the battle server to its backend. Two tests use
 * ServerHttpManager directly, one for the exact text of ToJson and one with its Link replaced by
 * Answers, which replies at once from a prepared list. The others play a survival battle in
 * TestBattle and read what its Backend has recorded. Reports go out as battle time passes, so
 * those tests run the battle before they look.
 */
using Tavrin.App;
using Tavrin.Net;

namespace Tavrin.Battle.Tests.Net;

/// <summary>What the battle server asks of the backend, and tells it.</summary>
public sealed class BackendTests
{
    [Fact]
    public void Bodies_are_written_with_their_keys_in_order_and_null_for_what_is_not_set()
    {
        // The two players complement each other: what is filled in the first is null in the second
        // and the other way round, so each nested object is seen both written out and as null. The
        // enum value loss has to appear as the number 3.
        BattlePlayeModel[] players =
        [
            new() { PlayerId = "a", PickupItems = [new() { ItemId = 7, Number = 2 }], BattleData = new() { KillNum = 1, Weapons = [new() { WeaponId = 5 }] } },
            new() { RivalryBattleRecode = new() { RivalryResult = ERivalryResult.loss } },
        ];
        (object Body, string Json)[] samples =
        [
            (new CharacterDataReq { playerID = "a", joinTime = 3 }, """{"playerID":"a","roundId":null,"teamId":null,"joinTime":3}"""),
            (new MultiAIDataReq { RoundId = "r", AiCount = 2 }, """{"RoundId":"r","AiCount":2,"BattleType":0}"""),
            (new DebugRoundDataReq { PlayerIds = ["a"] }, """{"RoundId":null,"MatchCode":null,"MapId":0,"BattleType":0,"AiCount":0,"RivalryTeamPlayerCount":0,"PlayerIds":["a"]}"""),
            (new BattleStartReq { RoundId = "r", StartTime = 9 }, """{"RoundId":"r","StartTime":9}"""),
            (new BattleFinishReq { RoundId = "r" }, """{"RoundId":"r"}"""),
            (new RequestClearPlayerSessionData { PlayerId = "a" }, """{"PlayerId":"a"}"""),
            (new BattleAllData { Teams = [new() { TeamId = "t", Players = [.. players] }] }, """
                {"RoundId":null,"StartTime":0,"EndTime":0,"BattleType":0,"Teams":[{"TeamId":"t","Players":[
                {"PlayerId":"a","BeginTime":0,"EndTime":0,"PickupItems":[{"ItemId":7,"Number":2,"TTL":0}],"BattleData":{"KillNum":1,"HurtVal":0,"CureVal":0,
                "RescueVal":0,"InjuredVal":0,"MoveDistance":0,"HeadShotCount":0,"BrokeCarCount":0,"DiscoveryVal":0,"EliminateDistance":0,"BulletHitAll":0,
                "BulletHitPlayer":0,"BulletsTotal":0,"EscapePoisonNum":0,"Weapons":[{"WeaponId":5}]},"RivalryBattleRecode":null},
                {"PlayerId":null,"BeginTime":0,"EndTime":0,"PickupItems":null,"BattleData":null,"RivalryBattleRecode":{"Weapons":null,"KillNum":0,"AssistNum":0,
                "DeathNum":0,"MaxConsecutiveKillNum":0,"TTL":0,"HitNum":0,"HitHeadNum":0,"TotalShotNum":0,"RivalryTeamRank":0,"RivalryTotalRank":0,"RivalryResult":3}}]}]}
                """),
        ];
        // The long sample is wrapped for reading, so its line breaks are removed first. The
        // comparison is of whole strings, which makes the order of keys count.
        Assert.All(samples, static sample => Assert.Equal(sample.Json.ReplaceLineEndings(""), ServerHttpManager.ToJson(sample.Body)));
    }

    /// <summary>
    /// With 2 failures the third answer brings the bots. With 3 the attempts are used up and the
    /// caller gets null, although a fourth answer lies ready. Either way three requests are made,
    /// and each empty answer logs one error.
    /// </summary>
    [Theory, InlineData(2, true), InlineData(3, false)]
    public void Bots_are_asked_for_three_times_and_what_their_data_lacks_is_left_out(int failures, bool arrive)
    {
        // Holds gaps on purpose: an AI without any data between two good ones, a team without
        // players, and a team member x for whom there is no AI.
        var bots = new MultiAIDataRsp
        {
            AiDatas = [new() { RoleInfo = new() { UID = "a", Level = 9 }, AvatarSetting = new() { SettingData = [new() { Index = 2 }, new() { Index = Lobby.PlayerLimits.Outfits }] } }, new(), new() { RoleInfo = new() { UID = "b", Level = 9 } }],
            AiTeamList = [new(), new() { TeamId = "t", AiLevel = 3, Players = [new() { PlayerId = "x", JoinTime = 5 }, new() { PlayerId = "a", PlayerType = 2 }] }],
        };
        var link = new Answers([.. Enumerable.Repeat(new MultiAIDataRsp { AiDatas = [] }, failures), bots]);
        ServerHttpManager.Instance.Link = link;
        // Starts as an empty array, so that null afterwards can come from nothing but the
        // callback.
        CreatePlayerMessage[]? got = [];
        ServerHttpManager.Instance.RequestBattleAIDataModel("r", 0, answer => got = answer);

        Assert.Equal((3, failures, arrive), (link.Asked, GameWorld.TakeErrors().Count, got != null));
        if (got == null) return;
        // Bot a takes level 3 from its team in place of its own 9, join time 5 from the team's
        // entry for x, and player type 2 from its own entry. Bot b is in no team and keeps level 9
        // with zeros. The AI without data is gone.
        Assert.Equal([("t", 3, 5, 2), (null, 9, 0, 0)], got.Select(static bot => (bot.TeamId, bot.Level, bot.joinTime, bot.playerType)));
        // A plan stands in the slot that its Index names, here 2, and the slots before it stay
        // null.
        Assert.Equal([null, null, 2, null], got[0].avatartProjectData!.Take(4).Select(static plan => plan?.index));
        // Bot b came without cards and gets an empty array, not null, which would fail here too.
        Assert.Empty(got[1].CardSkillArr!);
    }

    [Fact]
    public void Progress_in_tasks_is_merged_and_sent_every_ten_seconds_for_humans_alone()
    {
        var battle = TestBattle.Survival();
        var (bot, player) = (battle.AddBot("bot"), battle.Player.NetId);
        battle.Begin();
        RequestDataManager.ReqReportKill(player);
        RequestDataManager.ReqReportCollect(player, 30600001, 3);
        RequestDataManager.ReqReportKill(player);
        RequestDataManager.ReqReportCollect(player, 30600001, 2);
        RequestDataManager.ReqReportUseItem(player, 30100001);
        RequestDataManager.ReqReportKill(bot.NetId);
        // Covers two turns of ten seconds. The second has nothing new to tell, so there must still
        // be a single post.
        battle.Run(seconds: 22);

        // Two kills merge into 2, and 3 + 2 collected items into 5. Neither the use of 30100001
        // nor the bot's kill leaves a trace.
        Assert.Equal("""
            {"CommonJudge":[],"InfoList":[{"UID":"local","ReportList":[{"BehaviorID":1001,"Process":2,"Extra":"","Judgement":null},{"BehaviorID":1021,"Process":5,"Extra":"30600001","Judgement":null}]}]}
            """, Assert.Single(battle.Backend.Posts, static post => post.Path == ServerHttpManager.url_ReportTaskProcess).Json);
    }

    [Fact]
    public void What_he_throws_or_uses_counts_and_what_he_drops_does_not()
    {
        const int Bandage = 40300001, Frag = 10401001;
        var battle = TestBattle.Survival();
        battle.AddPlayer("enemy");
        battle.Begin();
        var stack = battle.Give(battle.Player, Bandage, 10).NetId;
        battle.Player.SyncNetComp.AbandonItem(stack, 4);
        battle.Player.SyncNetComp.UsedItem(stack, -1);
        battle.Player.SyncNetComp.UseGrenade(battle.Give(battle.Player, Frag, 2).NetId);
        battle.Run(seconds: 11);
        var report = Assert.Single(battle.Backend.Posts, static post => post.Path == ServerHttpManager.url_ReportTaskProcess).Json;
        // One bandage used and one grenade thrown give 1 each. Had the 4 dropped bandages counted,
        // the first would be 5.
        foreach (var item in new[] { Bandage, Frag }) Assert.Contains($$"""{"BehaviorID":1022,"Process":1,"Extra":"{{item}}","Judgement":null}""", report);
    }

    [Fact]
    public void The_end_report_has_the_winner_outlast_the_dead_whatever_the_clock_says_and_lists_only_what_he_takes_home()
    {
        const int Wood = 60400001, RifleAmmo = 40100001;
        var battle = TestBattle.Survival();
        var bot = battle.AddBot("bot");
        var clock = new MachineClock();
        // Put in place before Begin, so that the battle is timed by this clock from its start.
        BattleClock.Use(clock);
        battle.Begin();
        battle.Give(battle.Player, RifleAmmo, 30);
        battle.Give(battle.Player, Wood, 2);
        bot.CharDataOwner.Suicide();
        // Set back after the bot's death: taken straight from the clock, the winner's end would
        // now lie before the loser's.
        clock.SetBackBy = TimeSpan.FromHours(1);
        TestBattle.RunUntil(() => battle.Backend.Sent<BattleAllData>(ServerHttpManager.url_battleEnd).Count > 0, "the end report");

        var report = Assert.Single(battle.Backend.Sent<BattleAllData>(ServerHttpManager.url_battleEnd));
        var (winner, loser) = (report.Teams![0].Players![0], report.Teams[1].Players![0]);
        Assert.StartsWith("TR_local", report.RoundId);
        // The winner's time must follow from the loser's, at least 10 later, and not from the
        // clock alone.
        Assert.True(loser.EndTime > 0 && winner.EndTime >= loser.EndTime + 10);
        // The 30 rounds of ammunition were in his bag as well, but the wood is all that may be
        // listed.
        Assert.Equal([((uint)Wood, 2)], winner.PickupItems!.Select(static item => (item.ItemId, item.Number)));
        Assert.True(winner is { PlayerId: TestBattle.PlayerId, BattleData: not null, RivalryBattleRecode: null });
    }

    /// <summary>
    /// Replies within the call itself, so a test can check the result on the next line. Asked is
    /// both the count of requests and the index of the next answer, and a request beyond the list
    /// throws.
    /// </summary>
    sealed class Answers(object[] answers) : IBackendLink
    {
        public int Asked { get; private set; }

        public void Report(string url, string json, CallBack<int> answered) => answered(200);

        /// <summary>
        /// The cast fails unless the prepared answer is of the type that the caller asks for.
        /// </summary>
        public void Ask<T>(string url, string json, CallBack<T?> answered) where T : class => answered((T)answers[Asked++]);
    }
}
