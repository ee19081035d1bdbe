using Tavrin.Engine;

namespace Tavrin.Battle.Tests.Crawl;

/// <summary>Every button of the screens that come and go by themselves. Each time, one is opened as a player meets it.</summary>
public sealed class PassingScreenTests
{
    /// <summary>A lobby that is reached at once. Ann has the same team code.</summary>
    const string LobbyServer = """
        local Online = require "Online"
        replies = {
            GetBattleDataInfo = { {} }, DoMatch = { { MatchRequestId = "1" } }, QueryMatch = { { MatchRequestId = "1" }, { Awaited = "Ann" } },
            Heartbeat = { {}, { Team = '[{"Name":"Ann","Does":"rests","Match":"","Search":0}]' } },
        }
        function Online.ask(name)
            if replies[name] then return unpack(replies[name], 1, 2) end
        end
        Online.is_connected = true
        require("Team").set_code "owls"
        LuaEventCenter.fire "LOBBY_LINK_CHANGE"
        """;

    static readonly Dictionary<string, EException> exceptions = new()
    {
        ["practice"] = EException.LeftOut, // a battle of its own
        ["Training/play"] = EException.LeftOut,
        ["Team battle/teams/13"] = EException.MayBeIdle, // the only size
    };

    static readonly Dictionary<string, EException> onTheWay = new(exceptions)
    {
        ["MessageView/box/buttons/confirm"] = EException.GoesOn, // into the battle, as fast as the line
    };

    public PassingScreenTests()
    {
        TestBattle.OpenLobby();
        HomeRig.Script(LobbyServer);
        GameWorld.Run(seconds: 4);
    }

    static void Use(string button)
    {
        HudRig.FindView(button)!.Get<Button>()!.Click();
        GameWorld.Run(seconds: 0.5);
    }

    static void ReturnToLobby()
    {
        if (BattleSceneHelper.IsInBattleScene) HomeRig.Script("require('Battle').leave()");
        TestBattle.RunUntil(static () => !BattleSceneHelper.IsInBattleScene && HudRig.FindView("LobbyView") != null, "the lobby");
        while (Ui.Dialog.Newest != null) HudRig.Tap(EKey.Escape, thenSeconds: 0.3);
    }

    static void Crawl(string screen, Action open, Dictionary<string, EException>? special = null)
    {
        Open();
        var crawler = new Crawler(special ?? exceptions);
        crawler.Crawl(HudRig.FindView(screen)!, Open);
        crawler.AssertFaultless();
        ReturnToLobby();
        GameWorld.TakeErrors(); // of lines that broke

        void Open()
        {
            ReturnToLobby();
            open();
            TestBattle.RunUntil(() => HudRig.FindView(screen) != null, screen);
            GameWorld.Run(seconds: 1.1); // one that comes unasked takes no press at first
        }
    }

    [Fact]
    public void With_friends_in_the_lobby()
    {
        var searches = 0;
        var lobby = new Crawler(exceptions);
        lobby.Crawl(HudRig.FindView("LobbyView/content/modes")!);
        lobby.AssertFaultless();
        Crawl("MatchView", static () => Use("LobbyView/content/modes/Survival/play"));
        // She may search again at once, whatever the answer was.
        Crawl("MessageView", () =>
        {
            HomeRig.Script($$"""replies.Heartbeat = { {}, { Team = '[{"Name":"Ann","Does":"waits","Match":"1001-10","Search":{{++searches}}}]' } }""");
            GameWorld.Run(seconds: 2.1);
        });
    }

    [Fact]
    public void On_the_way_into_a_battle_and_back_into_it()
    {
        PretendServer? server = null;
        Crawl("LoadingView", Enter);
        Crawl("MessageView", () =>
        {
            Enter();
            var broken = server!;
            Start();
            broken.Dispose();
        }, onTheWay);
        Crawl("MessageView", () =>
        {
            Start();
            HomeRig.Script("LuaEventCenter.fire 'LOBBY_LINK_CHANGE'");
        }, onTheWay);
        server!.Dispose();

        void Enter()
        {
            server?.Dispose();
            Start();
            Use("LobbyView/content/modes/Team battle/play");
            GameWorld.RunUntil(() => server!.IsAskedForCharacter, "the map to be loaded");
        }

        void Start()
        {
            server = new PretendServer(model: 1003, map: 3, match: 13);
            HomeRig.Script($$"""
                local way = { PlayerId = "local", PlayerSessionId = "session", IpAddress = "127.0.0.1", Port = {{server.Port}}, RoundId = "r", TeamId = "t", Status = "1003-13" }
                replies.QueryMatch, replies.JoinBattle, replies.GetPlayerBattleSession = { { Status = "MATCH_COMPLETED" } }, { way }, { { PlayerBattleSession = way } }
                """);
        }
    }
}
