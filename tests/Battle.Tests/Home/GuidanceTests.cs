using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Home;
using Tavrin.World;

namespace Tavrin.Battle.Tests;

public sealed class GuidanceTests
{
    static GuideType? Hint(TestBattle battle) => battle.Player.Actor.m_GuidanceManager?.Current?.GuideType;

    static void Await(TestBattle battle, GuideType type) => TestBattle.RunUntil(() => Hint(battle) == type, $"the hint {type}");

    static void Walk()
    {
        HudRig.Hold(EKey.W);
        HudRig.Hold(EKey.W, isDown: false);
    }

    [Fact]
    public void Walking_is_taught_until_it_is_done_and_what_was_missed_comes_again()
    {
        var battle = TestBattle.Survival();
        var hud = new HudRig(battle);
        Assert.True(hud.Shows("WarmUp/KeyLegend"));
        Assert.Contains("W A S D", hud.Text("GuideCommon/Bubble/Text"));
        Walk();
        Assert.Equal(GuideType.Rotate, Hint(battle));
        battle.Run(seconds: 11);
        Walk();
        Assert.False(hud.Shows("GuideCommon"));

        battle.Leave();
        battle = TestBattle.Survival();
        hud = new HudRig(battle);
        Assert.Null(Hint(battle));
        Walk();
        Assert.Equal(GuideType.Rotate, Hint(battle));
        battle.Begin();
        Assert.False(hud.Shows("WarmUp/KeyLegend"));
    }

    [Fact]
    public void The_hints_follow_him_from_the_airship_to_the_ground()
    {
        var battle = TestBattle.SurvivalByAirship();
        Walk();
        EventCenter.fire(Events.MSG_GUIDE_ROTATE);
        Await(battle, GuideType.Parachuting);
        HudRig.Tap(EKey.F, thenSeconds: 0.5);
        Assert.Equal(GuideType.ParachutingOp, Hint(battle));
        Await(battle, GuideType.AirshipAllow);
        Await(battle, GuideType.Explore);
    }

    [Theory, InlineData(7, false), InlineData(20, true), InlineData(45, false), InlineData(-20, false)]
    public void A_drum_in_sight_is_marked_until_he_has_looked_at_it(float metresAhead, bool isMarked)
    {
        var battle = TestBattle.Survival().Begin();
        battle.Run(seconds: 11);
        var place = battle.Player.Transform.Position + battle.Player.Transform.Forward * metresAhead;
        BattleHelper.GetNetManager<BombDrumManager>()!.Spawn(place);
        battle.Run(seconds: 0.5);
        Assert.Equal(isMarked, Hint(battle) == GuideType.OilDrum);
        if (!isMarked) return;
        var marker = Scenes.FindObject("fx_ui_18")!;
        Assert.InRange(Vector3.Distance(marker.Transform.Position, place + Vector3.UnitY * 4), 0, 0.5f);
        battle.Run(seconds: 2);
        Assert.Null(Hint(battle));
        Assert.False(marker.IsAlive());
    }

    [Fact]
    public void He_comes_onto_the_deck_where_nobody_stands()
    {
        var battle = TestBattle.Survival();
        var others = Enumerable.Range(0, 4).Select(i => battle.AddBot($"bot{i}")).ToList();
        for (var i = 0; i < others.Count; i++) battle.Place(others[i], new(846 + 2 * i, 0, 760));
        var map = BattleHelper.GetNetManager<MapManager>()!;
        Assert.All(Enumerable.Range(0, 10), _ => Assert.Equal(854, map.ClientGetReadyPosition()!.Position.X));
    }

    [Fact]
    public void Every_hint_stands_on_the_screen_clear_of_the_crosshair_and_keeps_the_others_out()
    {
        var battle = TestBattle.Survival().Begin();
        var hud = new HudRig(battle).Armed();
        foreach (var type in Enum.GetValues<GuideType>().Where(static type => GuideLayout.Of(type).Panel != null))
        {
            // A fresh manager has all its hints to give.
            battle.Player.Actor.m_GuidanceManager!.Dispose();
            battle.Player.Actor.m_GuidanceManager.Init();
            EventCenter.fire(Events.MSG_GUIDE_START_INDEX, type);
            EventCenter.fire(Events.MSG_GUIDE_START_INDEX, GuideType.Kill);
            battle.Run(seconds: 0.3);
            Assert.Equal(type, Hint(battle));
            // No second gun, so no slot to point at.
            if (type == GuideType.ChangeWeapon) continue;
            var bubble = hud.ShownChildren("").Single(static node => node.Name.StartsWith("GuideCommon")).Find("Bubble")!.Rect!;
            var (centre, half) = (Canvas.WorldToScreen(bubble.Position), new Vector2(bubble.Width, bubble.Height) / 2 / Canvas.UnitsPerPixel);
            var middle = hud.PixelOf("MidArea");
            var off = Vector2.Abs(centre - middle);
            Assert.True(off.X > half.X || off.Y > half.Y, $"{type} covers the crosshair");
            Assert.True(off.X + half.X <= middle.X && off.Y + half.Y <= middle.Y, $"{type} leaves the screen");
        }
    }

    [Fact]
    public void Training_gives_no_hints() => Assert.Null(TestBattle.Training().Player.Actor.m_GuidanceManager);
}
