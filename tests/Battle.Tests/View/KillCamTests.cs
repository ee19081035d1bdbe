using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Render;
using Tavrin.View;

namespace Tavrin.Battle.Tests.View;

public sealed class KillCamTests
{
    readonly TestBattle battle = TestBattle.Survival();
    readonly CharacterNetCore killer, other;
    readonly Transform camera;
    readonly Vector3 body;

    public KillCamTests()
    {
        killer = battle.AddPlayer("killer");
        other = battle.AddPlayer("other");
        battle.Begin().Run(seconds: 1);
        body = battle.Player.Transform.Position;
        battle.Place(killer, body + Vector3.UnitX * 20);
        camera = battle.Player.Actor.playerController!.m_CamNode!;
    }

    static PlayerGazeManager Gaze => BattleHelper.GetNetManager<PlayerGazeManager>()!;

    [Fact]
    public void The_camera_flies_to_the_glowing_killer_whom_the_panel_names_and_then_he_is_watched()
    {
        battle.Player.SyncNetComp.TakeDamage(new DamageData { AttackerNetId = killer.NetId, DamageType = BattleDamageType.GrenadeDamege, WeaponId = Arena.Frag, ResultDamageVal = 500 });
        battle.Run(seconds: 1);
        Assert.InRange(camera.Position.X - body.X, -4.1f, -3.5f);

        battle.Run(seconds: 3);
        var head = killer.Transform.Position + Vector3.UnitY * 1.8f;
        Assert.Equal(4.5, Vector3.Distance(camera.Position, head), 0.05);
        Assert.True(Maths.Angle(camera.Forward, head - camera.Position) < 1);
        Assert.False(camera.SceneObject.GetInChildren<GlowPP>()!.IsIdle);
        Assert.Equal("killer", HudRig.FindView("GazeKillerView/killer/name")!.Get<Text>()!.Value);
        Assert.Null(CharacterManager.GetLocalCharacterSoul());

        battle.Run(seconds: 1.5);
        Assert.Equal(killer, CharacterManager.GetLocalCharacter());
        Assert.Null(HudRig.FindView("GazeKillerView"));
        Assert.Equal(0, GlowManager.instance.Count);
    }

    [Theory, InlineData(BattleDamageType.PoisonDamage), InlineData(BattleDamageType.SelfDamage)]
    public void Without_a_killer_it_circles_the_body_and_nothing_glows_until_Space_skips_it(BattleDamageType cause)
    {
        battle.Player.CharDataOwner.TakeDamage(500, cause, 0, DamagePart.Body);
        battle.Run(seconds: 1.1);
        var before = (camera.Position - body) with { Y = 0 };
        battle.Run(seconds: 2);
        Assert.Equal(60, Maths.Angle(before, (camera.Position - body) with { Y = 0 }), 3.0);
        Assert.True(camera.SceneObject.GetInChildren<GlowPP>()!.IsIdle);
        Assert.True(HudRig.FindView("GazeKillerView/nobody")!.Active);

        HudRig.Tap(EKey.Space, thenSeconds: 0.3);
        Assert.NotNull(CharacterManager.GetLocalCharacterSoul());
    }

    [Fact]
    public void Each_players_callback_runs_once_at_its_own_time_or_at_his_skip()
    {
        var calls = new List<string>();
        Gaze.StartTimer(killer.NetId, () => calls.Add("first"));
        battle.Run(seconds: 1);
        Gaze.StartTimer(other.NetId, () => calls.Add("second"));
        battle.Run(seconds: 4.5);
        Assert.Equal(["first"], calls);

        EventCenter.fire(Events.SERVER_SKIP_GAZE, killer.NetId);
        EventCenter.fire(Events.SERVER_SKIP_GAZE, other.NetId);
        Assert.Equal(["first", "second"], calls);
        battle.Run(seconds: 2);
        Assert.Equal(2, calls.Count);
    }
}
