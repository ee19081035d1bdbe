using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests.Crawl;

/// <summary>What holds for every button of every screen.</summary>
public sealed class EveryButtonTests
{
    static readonly Dictionary<string, EException> exceptions = new()
    {
        ["Training/play"] = EException.LeftOut, // a battle of its own
        ["menu/home"] = EException.LeftOut, // has a test of its own
        ["recUpMid/Image/btn"] = EException.GoesOn, // moves a control on
        ["bigMap/img/btnIncrease"] = EException.GoesOn,
        ["bigMap/img/btnDecrease"] = EException.GoesOn,
        ["Split/Panel/"] = EException.GoesOn, // more, less, and away with it
        ["Near/List/Viewport/content/Row"] = EException.GoesOn, // takes it
        ["SkillsView/panel/slots/"] = EException.GoesOn, // gives a skill up, and the next one moves there
        ["FireBtn"] = EException.GoesOn,
        ["ReloadBtn"] = EException.GoesOn,
        ["ConsumeBox/UseBtn"] = EException.GoesOn,
        ["motions/view/tiles/"] = EException.MayBeIdle, // the figure plays it
        ["Team battle/teams/13"] = EException.MayBeIdle, // the only size
        ["shown/options/option#7"] = EException.MayBeIdle, // the player's own quality is there only while it is chosen
        ["JumpBtn"] = EException.MayBeIdle, // he jumps
        ["FreeSeeBtn"] = EException.MayBeIdle, // the view turns while it is held
        ["WatchBattleView/btnQuit"] = EException.LeftOut, // leads to the result
        ["Box/Parts/"] = EException.MayBeIdle, // an empty place
        ["SendMsg/BackBtn"] = EException.MayBeIdle, // leads back from a friend
        ["BagView/TipsMask"] = EException.LeftOut, // lies below everything else
    };

    static readonly Dictionary<string, EException> inBattle = new(exceptions) { ["MessageView/box/buttons/confirm"] = EException.LeftOut }; // ends it

    /// <summary>Something for every place of the bag and of the HUD.</summary>
    static readonly int[] belongings =
    [
        30300003, 30200002, 30100002, // pack, helmet, armour
        10101001, 10107001, 10201002, // a gun for each place
        20101001, 20103001, 20104001, 20105001, 20102003, 20102004, // parts and scopes
        40100001, 40100001, 40300001, 40300002, 30600001, 30400001, // ammunition, medicine, a bush
        10301002, 10401001, 10403001, // what is swung and thrown
    ];

    static HudRig Equipped()
    {
        var hud = new HudRig();
        foreach (var item in belongings) hud.Battle.Give(hud.Player, item);
        // What is under his crosshair would colour it.
        hud.Battle.Place(hud.Player, hud.Player.Transform.Position, yaw: 180);
        GameWorld.Run(seconds: 8); // the cards of what he has fitted go
        return hud;
    }

    /// <summary>With them, the mouse reaches everything on the HUD.</summary>
    static void SwitchTouchControlsOn()
    {
        HomeRig.Script("require('Settings').set(require('Settings').TOUCH, 1)");
        GameWorld.RunFrames(3);
    }

    [Fact]
    public void The_lobby_and_all_that_opens_from_it()
    {
        TestBattle.OpenLobby();
        GameWorld.Run(seconds: 4);
        var crawler = new Crawler(new(exceptions) { ["panel/editHud"] = EException.LeftOut }); // the HUD's test uses it
        crawler.Crawl(HudRig.FindView("LobbyView")!);
        crawler.AssertFaultless();
    }

    [Fact]
    public void The_HUD_and_all_that_opens_from_it()
    {
        var hud = Equipped();
        var start = hud.Player.Transform.Position;
        SwitchTouchControlsOn();
        var crawler = new Crawler(inBattle, () => hud.Actor is { ChangeWeapon: false, AgentState: AgentActionFactory.AgentState.Idle });
        crawler.Crawl(hud.Root);
        crawler.AssertFaultless();

        // The fight goes on.
        HudRig.Tap(EKey.D1, thenSeconds: 2);
        HudRig.Tap(EKey.R, thenSeconds: 4);
        var rounds = hud.Rounds;
        HudRig.Touch(0, hud.PixelOf("ActionGroup/FireBtn"));
        Assert.Equal(rounds - 1, hud.Rounds);
        hud.Battle.Place(hud.Player, start);
        HudRig.Hold(EKey.W);
        Assert.InRange(hud.MetresIn(0.5), 1, 5);
    }

    [Fact]
    public void The_home_land()
    {
        _ = new HomeRig();
        SwitchTouchControlsOn();
        var crawler = new Crawler(new(exceptions) { ["HomeLandView/leave"] = EException.LeftOut });
        crawler.Crawl(HudRig.FindView("HomeLandView")!);
        crawler.AssertFaultless();
    }

    [Fact]
    public void The_spectators_screen()
    {
        var battle = TestBattle.Survival(teamSize: 4);
        foreach (var mate in new[] { "Ann", "Bob" }) battle.AddPlayer(mate, TestBattle.PlayerId);
        battle.AddPlayer("Crow");
        battle.Begin();
        battle.Player.CharDataOwner.HPModify(-1000, 0, BattleDamageType.None, DamagePart.Body);
        TestBattle.RunUntil(static () => HudRig.FindView("WatchBattleView") != null, "the spectator's screen");
        GameWorld.Run(seconds: 3);
        var crawler = new Crawler(inBattle);
        crawler.Crawl(HudRig.FindView("WatchBattleView")!);
        crawler.AssertFaultless();
    }

    [Fact]
    public void The_scoreboard_of_Team_battle()
    {
        var hud = new HudRig(TestBattle.Against().Begin());
        hud.Player.Actor.m_GuidanceManager!.Dispose(); // hints come and go
        SwitchTouchControlsOn();
        GameWorld.Run(seconds: 3);
        var crawler = new Crawler(inBattle);
        crawler.Crawl(hud["AgainstBattleInfo"]);
        crawler.AssertFaultless();
    }

    /// <summary>What the first one leaves behind shows in the next.</summary>
    [Fact]
    public void A_second_battle_and_a_second_visit_at_home_look_like_the_first()
    {
        AssertSameTwice(static () =>
        {
            var hud = Equipped();
            var pictures = Use(EKey.Tab, EKey.M, EKey.T, EKey.D2);
            hud.Battle.Leave();
            return pictures;
        });
        AssertSameTwice(static () =>
        {
            _ = new HomeRig();
            var pictures = Use(EKey.B);
            HomeRig.Script("require('Home').leave()");
            GameWorld.Run(seconds: 2);
            return pictures;
        });

        static List<ScreenPicture> Use(params EKey[] keys)
        {
            var pictures = new List<ScreenPicture> { ScreenPicture.Take() };
            foreach (var key in keys.SelectMany(static key => new[] { key, key }))
            {
                HudRig.Tap(key, thenSeconds: 1);
                pictures.Add(ScreenPicture.Take());
            }
            return pictures;
        }

        static void AssertSameTwice(Func<List<ScreenPicture>> visit)
        {
            var first = visit();
            Assert.Equal([], first.Zip(visit(), static (before, now) => before.DifferenceTo(now)).SelectMany(static lines => lines).Take(10));
        }
    }
}
