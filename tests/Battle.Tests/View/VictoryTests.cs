/*
 * Plays the end of a two-player survival battle, from the last kill through the victory dance to
 * the result view. The screen is first cluttered with views, then the enemy falls, and the checks
 * follow the clock: 2.5 seconds after the kill the dance must be running, and the result may take
 * up to ten seconds more. The steps share one running battle, so their order is the scenario.
 */
using System.Numerics;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Net;
using static Tavrin.Battle.Tests.HudRig;

namespace Tavrin.Battle.Tests;

public sealed class VictoryTests
{
    [Theory, InlineData(EKey.Tab), InlineData(EKey.C), InlineData(EKey.Z), InlineData(EKey.H)]
    public void The_last_one_standing_dances_before_his_camera_and_then_reads_that_he_has_won(EKey key)
    {
        var battle = TestBattle.Survival();
        var enemy = battle.AddPlayer("enemy");
        var hud = new HudRig(battle.Begin()).Armed();
        // The outcome is fixed before the kill, because the result view asks for it later.
        // HeadShotCount is 0 here while the battle report must say 1, so the report cannot have
        // copied this table.
        HomeRig.Script("""
            local me = { PlayerId = "local", BattleData = { KillNum = 1, HurtVal = 100, HeadShotCount = 0 } }
            require("Matching").result = function() return 1, me, { RoundPlayerCount = 2, BattleSummary = { Players = { me } } }, 2 end
            """);
        battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        battle.Run(seconds: 0.5);
        HudRig.Tap(key, thenSeconds: 0.5);
        HomeRig.Script("ViewHelper.showView(ViewType.BattleSettingView) ViewHelper.showMessageView('Leave?', require('Battle').leave, function() end)");
        // Tab must open the bag; for the other three keys the same comparison demands that it
        // stays shut.
        Assert.Equal(key == EKey.Tab, FindView("BagView") is { ActiveInScene: true });
        Arena.Fell(enemy, by: hud.Player, DamagePart.Head);
        battle.Run(seconds: 2.5);
        var report = battle.Backend.Sent<BattleAllData>(ServerHttpManager.url_battleEnd).Single();
        Assert.Equal(1, report.Teams!.SelectMany(static team => team.Players!).Single(static player => player.PlayerId == TestBattle.PlayerId).BattleData!.HeadShotCount);
        Assert.DoesNotContain(new[] { "BagView", "BattleSettingView", "MessageView" }, static name => FindView(name) is { ActiveInScene: true });
        var camera = hud.Actor.playerController!.m_FpCamera!.Transform;
        Assert.True(FindView("VictoryView") != null && hud.Root.Get<CanvasGroup>()!.Alpha == 0 && hud.Actor.m_Animator!.IsInState("Display", 4));
        // Two unit vectors that face each other have a dot product of -1; -0.97 leaves the camera
        // about 14 degrees of play.
        Assert.InRange(Vector3.Dot(camera.Forward, hud.Actor.Transform.Forward), -1, -0.97f);
        var head = hud.Actor.CharBone.GetBone(CharacterBonePartType.Head)!.Position;
        Assert.InRange(camera.InverseTransformPoint(head).Y, -0.3f, 0.3f);
        Assert.True(Input.IsMouseCaptured, "the pointer stands on his face");

        SwitchTouchControlsOn();
        foreach (var isDown in new[] { true, false }) Touch(0, hud.PixelOf("BagBtn"), isDown);
        Assert.False(FindView("BagView") is { ActiveInScene: true });

        TestBattle.RunUntil(static () => FindView("ResultView/confetti") is { Active: true }, "the result", seconds: 10);
        battle.Run(seconds: 0.5);
        Assert.Equal(("You won!", false), (FindView("ResultView/box/title")!.Get<Text>()!.Value, Input.IsMouseCaptured));
    }
}
