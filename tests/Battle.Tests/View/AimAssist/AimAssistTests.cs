/*
 * Checks whom the aim assistance locks on to, how far a shot turns the view toward the lock, and
 * when the hud is told of an enemy under the crosshair. Most tests stand a Playground up, register
 * targets with EnemyManager through AddTarget, arm the rifle, let the battle run and read
 * curCheckAimTarget. Places are given relative to the playground and turned into world positions
 * by InWorld. Time must pass after a change before the lock is read, except where WeaponCallOnFire
 * is asked directly.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Settings;
using Tavrin.View;
using Tavrin.World;
using static Tavrin.Battle.Tests.Playground;

namespace Tavrin.Battle.Tests.AimAssist;

public sealed class AimAssistTests
{
    [Fact]
    public void The_target_nearest_to_the_crosshair_is_locked_unless_it_is_hidden_behind_or_too_far()
    {
        var ground = new Playground();
        var flags = Record(Events.AUTO_AIM_FLAG_UPDATE);
        // One target 20 m behind and, on the next line, one 70 m ahead. Neither may be locked, so
        // the shot below reports 0, which stands for no target.
        AddTarget(1, new Vector3(0.6f, 1, -20));
        AddTarget(2, new Vector3(0.6f, 1, 70));
        ground.Arm(Rifle);
        Assert.Equal(0u, ground.Camera.WeaponCallOnFire());

        // The eye is not at x = 0 but at about 0.6. This target is thus 2 m to its left and the
        // next one only 1 m to its right, so number 4 wins although its own x is the larger.
        AddTarget(3, new Vector3(-1.4f, 1, 20));
        AddTarget(4, new Vector3(1.6f, 1, 20));
        ground.Battle.Run(0.2);
        Assert.Equal(4u, ground.Camera.curCheckAimTarget?.playerNetID);

        // Covers x from 1 to 3 just before target 4. The line of sight to it passes at about 1.56
        // and is blocked; the one to target 3 stays free, and the lock moves there.
        Box(new Vector3(2, 2, 19), new Vector3(2, 4, 0.2f));
        ground.Battle.Run(0.2);
        Assert.Equal(3u, ground.Camera.curCheckAimTarget?.playerNetID);

        GameSettings.Instance.SwitchSetting.AimAssist = false;
        ground.Battle.Run(0.2);
        // One true for the first lock and one false when the setting is switched off. The change
        // from target 4 to 3 must not raise the event, as there was a lock all along.
        Assert.Equal([true, false], flags);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Nobody_in_smoke_or_among_leaves_is_locked(bool isSmoke)
    {
        var ground = new Playground();
        AddTarget(5, new Vector3(0.6f, 1, 20));
        ground.Arm(Rifle);
        ground.Battle.Run(0.2);
        // Proves that the target can be locked without cover; otherwise the null at the end would
        // say nothing about smoke or leaves.
        Assert.NotNull(ground.Camera.curCheckAimTarget);

        var cover = new SceneObject("cover").Add<SightCover>();
        (cover.Places, cover.Radius, cover.Blinds) = ([InWorld(new(0.6f, 2, 20))], 1.5f, isSmoke);
        ground.Battle.Run(0.2);
        Assert.Null(ground.Camera.curCheckAimTarget);
    }

    [Fact]
    public void Nobody_is_helped_to_aim_at_his_mate()
    {
        var battle = TestBattle.Survival(teamSize: 2);
        CharacterNetCore mate = battle.AddPlayer("mate", TestBattle.PlayerId), enemy = battle.AddPlayer("enemy");
        var ground = new Playground(battle.Begin());
        ground.Arm(Rifle);
        foreach (var ahead in new[] { mate, enemy })
        {
            // Mate and enemy are put on the same spot in turn, so the team is the only thing that
            // can decide. Each is moved behind the player afterwards, out of the next one's way.
            battle.Place(ahead, InWorld(new(0.6f, 0.02f, 20)));
            battle.Run(0.3);
            Assert.Equal(ahead == enemy, ground.Camera.curCheckAimTarget != null);
            battle.Place(ahead, InWorld(new(0, 0.02f, -20)));
        }
    }

    [Theory, InlineData(false, 0.25), InlineData(true, 0)]
    public void A_shot_pulls_the_view_toward_its_lock_but_not_a_captured_mouse(bool isCaptured, double share)
    {
        var ground = new Playground();
        ground.Arm(Rifle);
        AddTarget(7, new Vector3(1.6f, 0, 15.8f));
        ground.Battle.Run(0.2);
        Input.IsMouseCaptured = isCaptured;

        Assert.Equal(7u, ground.Camera.WeaponCallOnFire());
        // The eye is 20 m from the target, 1 m to its left and 0.21 m above its top.
        Assert.Equal(share * 2.862, ground.Yaw, tolerance: 0.01);
        // The angles are atan(1/20) = 2.862 and atan(0.21/20) = 0.602 degrees. A quarter of them
        // is 0.716 and 0.151; with the mouse captured both stay 0.
        Assert.Equal(share * 0.602, ground.Camera.m_CurPitch, tolerance: 0.01);

        // The next is a whole shot, with its kick.
        if (!isCaptured) HudRig.SwitchTouchControlsOn();
        EventCenter.targetFire(ground.Actor, Events.ACTION_START_FIRE);
        GameWorld.RunFrames(3);
        // Each shot closes a quarter of what is left: 0.25 + 0.25 × 0.75 = 0.4375, which is share
        // × (2 − share), or about 1.25 degrees after two shots.
        Assert.Equal(share * (2 - share) * 2.862, ground.Yaw, tolerance: 0.1);
    }

    [Theory, InlineData(1280, 720, 120), InlineData(3840, 2160, 60)]
    public void An_enemy_in_Team_battle_is_named_as_soon_as_the_crosshair_is_on_him(int width, int height, int framesPerSecond)
    {
        var battle = TestBattle.Against().Begin();
        var enemy = TestBattle.Team(TestBattle.Enemies)[0];
        var named = Record(Events.HUD_AGAINST_AIM_UPDATE);
        Screen.Resize(width, height);
        Time.FrameCap = framesPerSecond;
        battle.Place(battle.Player, new Vector3(0, 0.1f, 0));
        // Goes through 9, 8, 7 and 6 m, with the enemy first ahead and then behind. In 0.15 s
        // there are only about 9 frames at 60 a second, so a slow check would miss its turn.
        for (var metres = 9; metres > 5; metres--)
        {
            battle.Place(enemy, new Vector3(0, 0.1f, metres));
            battle.Run(0.15);
            Assert.Equal(enemy.NetId, named[^1]);
            battle.Place(enemy, new Vector3(0, 0.1f, -metres));
            battle.Run(0.15);
            // An id of 0 takes the name away. The last recorded value is what counts, so repeated
            // events do no harm.
            Assert.Equal(0u, named[^1]);
        }
    }

    static void AddTarget(uint id, Vector3 place)
    {
        var anchor = new SceneObject("target").Transform;
        anchor.Position = InWorld(place);
        EnemyManager.AddEnemy(new Dummy(id, anchor));
    }

    /// <summary>
    /// Never the local player and never over, so a target of this kind can be refused only for its
    /// place or for what hides it.
    /// </summary>
    sealed record Dummy(uint playerNetID, Transform AutoAimAnchor) : IAimed
    {
        public float height => 1.8f;

        public bool IsLocalPlayer => false;

        public bool Over => false;
    }
}
