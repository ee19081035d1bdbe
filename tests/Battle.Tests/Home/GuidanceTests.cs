using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Home;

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
        Assert.True(hud.Shows("WarmUp/Panel/KeyLegend"));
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
        Assert.False(hud.Shows("WarmUp/Panel"));
    }

    [Fact]
    public void The_hints_follow_him_from_the_airship_to_his_skill()
    {
        var battle = TestBattle.SurvivalByAirship();
        Walk();
        EventCenter.fire(Events.MSG_GUIDE_ROTATE);
        Await(battle, GuideType.Parachuting);
        HudRig.Tap(EKey.F, thenSeconds: 0.5);
        Assert.Equal(GuideType.ParachutingOp, Hint(battle));
        Await(battle, GuideType.AirshipAllow);
        Await(battle, GuideType.Explore);
        Await(battle, GuideType.ActiveSkill);
        HudRig.Tap(EKey.Q, thenSeconds: 0.5);
        Assert.NotEqual(GuideType.ActiveSkill, Hint(battle));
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
