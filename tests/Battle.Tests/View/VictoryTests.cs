using System.Numerics;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Engine;
using static Tavrin.Battle.Tests.HudRig;

namespace Tavrin.Battle.Tests;

public sealed class VictoryTests
{
    [Fact]
    public void The_last_one_standing_dances_before_his_camera_and_then_reads_that_he_has_won()
    {
        var battle = TestBattle.Survival();
        var enemy = battle.AddPlayer("enemy");
        var hud = new HudRig(battle.Begin()).Armed();
        HomeRig.Script("""
            local me = { PlayerId = "local", BattleData = { KillNum = 1, HurtVal = 100, HeadShotCount = 0 } }
            require("Matching").result = function() return 1, me, { RoundPlayerCount = 2, BattleSummary = { Players = { me } } }, 2 end
            """);
        HudRig.Tap(EKey.Tab);
        HomeRig.Script("ViewHelper.showView(ViewType.BattleSettingView) ViewHelper.showMessageView('Leave?', require('Battle').leave, function() end)");
        Assert.True(FindView("BagView")!.ActiveInScene);
        Arena.Fell(enemy, by: hud.Player);
        battle.Run(seconds: 2.5);
        Assert.DoesNotContain(new[] { "BagView", "BattleSettingView", "MessageView" }, static name => FindView(name) is { ActiveInScene: true });
        var camera = hud.Actor.playerController!.m_FpCamera!.Transform;
        Assert.True(FindView("VictoryView") != null && hud.Root.Get<CanvasGroup>()!.Alpha == 0 && hud.Actor.m_Animator!.IsInState("Display", 4));
        Assert.InRange(Vector3.Dot(camera.Forward, hud.Actor.Transform.Forward), -1, -0.97f);
        var head = hud.Actor.CharBone.GetBone(CharacterBonePartType.Head)!.Position;
        Assert.InRange(camera.InverseTransformPoint(head).Y, -0.3f, 0.3f);
        Assert.True(Input.IsMouseCaptured, "the pointer stands on his face");

        TestBattle.RunUntil(static () => FindView("ResultView/confetti") is { Active: true }, "the result", seconds: 10);
        battle.Run(seconds: 0.5);
        Assert.Equal(("You won!", false), (FindView("ResultView/box/title")!.Get<Text>()!.Value, Input.IsMouseCaptured));
    }
}
