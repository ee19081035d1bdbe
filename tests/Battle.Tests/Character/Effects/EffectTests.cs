/*
 * Checks when visual effects appear on a character, how many copies are shown and when they go
 * away. Tests play effects through the networked EffectComp, through CharacterEffect on the
 * figure, through a PooledEffect, at the feet through the actor, or by firing poison events. They
 * then count the active scene objects whose names contain the effect's file name. Effects may load
 * over several frames, so many checks first run the battle or wait for a condition. An effect that
 * is played twice is expected to show once.
 */
using System.Numerics;
using System.Text;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Render;
using Tavrin.View;

namespace Tavrin.Battle.Tests.Effects;

public sealed class EffectTests
{
    const string Splash = BATTLE_EFFECT.WATER_DROP;

    [Fact]
    public void A_second_play_times_the_one_effect_anew()
    {
        var battle = TestBattle.Training();
        var effects = battle.Player.EffectComp;
        effects.CharacterPlayEffectWithTime(Splash, 1000);
        battle.Run(0.7);
        // Played again at 0.7 s, the effect now ends at 1.7 s. It is therefore still there at 1.4
        // s, when the first timer would have run out, and gone at 1.9 s.
        effects.CharacterPlayEffectWithTime(Splash, 1000);
        battle.Run(0.7);
        Assert.Equal(1, CountShown(battle.Player, Splash));

        battle.Run(0.5);
        Assert.Equal(0, CountShown(battle.Player, Splash));

        // Without a time the effect stays until it is removed by its path.
        effects.CharacterPlayEffect(Splash);
        battle.Run(0.2);
        Assert.Equal(1, CountShown(battle.Player, Splash));
        effects.CharacterRemoveEffect(Splash);
        battle.Run(0.1);
        Assert.Equal(0, CountShown(battle.Player, Splash));
    }

    [Fact]
    public void What_stays_on_him_is_shown_to_a_client_that_meets_him_later()
    {
        var battle = TestBattle.Survival();
        var (bearer, other) = (battle.AddPlayer("bearer"), battle.AddPlayer("other"));
        battle.Begin();
        foreach (var player in new[] { bearer, other }) battle.Place(player, battle.Player.Transform.Position);
        // The client leaves before the effect is played, so the one that takes its place can learn
        // of it only from the state it is given on meeting the bearer.
        battle.GuestOf(other).Disconnect();
        bearer.EffectComp.CharacterPlayEffect(Splash);
        var late = SilentClient.Play(other.Identity);
        TestBattle.RunUntil(() => late.Given.ContainsKey(bearer.NetId), "the two to meet", seconds: 5);
        // The path is looked for as plain text in the bytes the late client received for the
        // bearer.
        Assert.Contains(Splash, Encoding.UTF8.GetString(late.Given[bearer.NetId]));

        // Clearing takes away what this client shows but not what is remembered, so starting again
        // brings the effect back without another play.
        bearer.EffectComp.onClientClear();
        Assert.Equal(0, CountShown(bearer, Splash));
        bearer.EffectComp.onClientStart();
        battle.Run(0.2);
        Assert.Equal(1, CountShown(bearer, Splash));
    }

    [Fact]
    public void Only_he_himself_has_a_ring_round_his_feet()
    {
        var battle = TestBattle.Survival();
        battle.AddPlayer("other");
        battle.Run(0.2);
        // The search covers all characters in the scene, so a single active ring also proves that
        // the other player has none.
        var ring = Assert.Single(Scenes.FindComponents<OwnRing>(), static ring => ring.Ring.Active);
        Assert.Same(battle.Player.Transform, ring.Transform.Parent);
        // His death hides the ring, which is the same object as before and is not looked up again.
        battle.Player.StateComp.ChangeCharState(EStateType.Died, ESubStateType.SurvivalDead);
        battle.Run(0.2);
        Assert.False(ring.Ring.Active);
    }

    [Fact]
    public void Whoever_aims_has_none_of_his_own_effects_before_his_sights()
    {
        var ground = new Playground(TestBattle.Survival());
        ground.Arm(Playground.Rifle);
        ground.Aim();
        var player = ground.Battle.Player;
        var enemy = ground.Battle.AddPlayer("enemy");
        ground.Battle.Begin();
        // The same splash and the same hit are tried twice, aiming and not aiming. The second
        // result proves that the zeros come from aiming and not from effects that failed to play.
        Assert.Equal((0, 0), SplashAndHit());
        ground.Aim(isHeld: false);
        Assert.Equal((1, 1), SplashAndHit());

        (int, int) SplashAndHit()
        {
            player.EffectComp.CharacterPlayEffectWithTime(Splash, 1000);
            player.SyncNetComp.TakeDamage(new DamageData { AttackerNetId = enemy.NetId, DamageType = BattleDamageType.TrueDamage, WeaponId = Playground.Rifle, ResultDamageVal = 1 });
            ground.Battle.Run(0.1);
            // One hit effect can hold several particle systems, so distinct parents are counted
            // instead of systems.
            var hits = Scenes.FindComponents<ParticleSystem>().Where(static sparks => sparks.SceneObject.ActiveInScene && sparks.Transform.Parent?.Name.Contains("fx_hit_human") == true);
            return (CountShown(player, Splash), hits.Select(static sparks => sparks.Transform.Parent).Distinct().Count());
        }
    }

    [Fact]
    public void An_effect_that_is_removed_while_it_loads_never_shows()
    {
        var battle = TestBattle.Training();
        var effect = new PooledEffect(BATTLE_RES_PATH.ENERGY_SWORD_DRAW_VFX);
        effect.LoadAt(battle.Player.Transform);
        Assert.True(effect.IsLoading);

        // Removal comes before loading ends. The test then waits until loading is over, because
        // only at that point could the effect wrongly appear.
        effect.Remove();
        GameWorld.RunUntil(() => !effect.IsLoading);
        Assert.Equal(0, CountShown(battle.Player, BATTLE_RES_PATH.ENERGY_SWORD_DRAW_VFX));
    }

    [Fact]
    public void A_figure_shows_one_effect_for_a_path_however_often_it_is_played()
    {
        var battle = TestBattle.Training();
        var effects = battle.Player.SceneObject.GetOrAdd<CharacterEffect>();
        // Both plays happen before anything is shown, and a third follows once the effect is
        // visible. Neither a pending nor a visible effect may be doubled.
        for (var play = 0; play < 2; play++) effects.PlayEffect(Splash);
        GameWorld.RunUntil(() => CountShown(battle.Player, Splash) > 0);
        effects.PlayEffect(Splash);
        battle.Run(0.2);
        Assert.Equal(1, CountShown(battle.Player, Splash));

        effects.RecyleEffect(Splash);
        Assert.Equal(0, CountShown(battle.Player, Splash));
    }

    [Fact]
    public void An_effect_below_the_feet_shows_once_beside_others_and_not_while_he_lies()
    {
        const string Smoke = BATTLE_EFFECT.FX_GHOST;
        var battle = TestBattle.Training();
        var actor = battle.Player.Actor;
        // Splash is inserted twice at once and a third time after 0.1 s, yet one copy is expected.
        foreach (var path in new[] { Splash, Splash, Smoke }) actor.insertFootEffect(path);
        battle.Run(0.1);
        actor.insertFootEffect(Splash);
        battle.Run(0.1);
        Assert.Equal((1, 1), (CountAtFeet(Splash), CountAtFeet(Smoke)));

        // Lying down hides the effects at once, without a frame in between, but does not forget
        // them: Smoke is back when he stands up.
        actor.ChangePoseState(eActorState.Prone);
        Assert.Equal((0, 0), (CountAtFeet(Splash), CountAtFeet(Smoke)));
        battle.Run(0.5);
        actor.ChangePoseState(eActorState.Stand);
        // Inserts are not counted: one removal undoes all three, and the second finds nothing to
        // do and leaves Smoke alone.
        actor.removeFootEffect(Splash);
        actor.removeFootEffect(Splash);
        Assert.Equal((0, 1), (CountAtFeet(Splash), CountAtFeet(Smoke)));
        actor.insertFootEffect(Splash);
        battle.Run(0.1);
        Assert.Equal((1, 1), (CountAtFeet(Splash), CountAtFeet(Smoke)));

        // Effects hidden through their parent do not count either, since ActiveInScene depends on
        // the parents too.
        int CountAtFeet(string path) => actor.CharBone.GetBone(CharacterBonePartType.Footsteps)!.Find("FootEffectParent")!.Children.Count(effect =>
            effect.SceneObject.ActiveInScene && effect.Name.Contains(Path.GetFileNameWithoutExtension(path)));
    }

    [Fact]
    public void Another_client_can_name_only_effects()
    {
        // The path begins in the effect folder but climbs out of it again, so a check of the
        // beginning alone would let it pass.
        const string Rig = "Assets/GameAssets/Effect/Prefabs/../../Config/PlayerController.prefab";
        var battle = TestBattle.Survival();
        var other = battle.AddPlayer("other");
        var children = other.Transform.ChildCount;

        // Splash comes last and is the one valid path. Once it shows, the earlier commands have
        // been sent as well, and exactly one new child may exist.
        foreach (var path in new[] { BATTLE_RES_PATH.PLAYER_CONTROLLER, Rig, "/etc/passwd", "Assets/GameAssets/Effect/Prefabs/none.prefab", Splash })
            TestBattle.Command(other.EffectComp, "Cmd_syncClientEffect", path, Vector3.Zero, Quaternion.Identity, 0);
        GameWorld.RunUntil(() => CountShown(other, Splash) == 1);
        battle.Run(0.2);
        Assert.Equal(children + 1, other.Transform.ChildCount);
    }

    [Fact]
    public void The_local_player_shows_poison_from_its_first_damage_until_he_leaves_it()
    {
        var battle = TestBattle.Training();
        var actor = battle.Player.Actor;
        // Entering the poison shows nothing yet. The first damage brings the effect, and further
        // damage adds no second copy.
        EventCenter.targetFire(actor, Events.ON_POISON_STATE_CHANGED, true);
        Assert.Equal(0, CountShown(battle.Player, BATTLE_EFFECT.FX_GHOST));

        EventCenter.targetFire(actor, Events.ON_POISON_DAMAGE);
        EventCenter.targetFire(actor, Events.ON_POISON_DAMAGE);
        Assert.Equal(1, CountShown(battle.Player, BATTLE_EFFECT.FX_GHOST));

        // The bubbles at both sides of his view turn with it.
        battle.Place(battle.Player, battle.Player.Transform.Position + Vector3.UnitX, yaw: 130);
        battle.Run(0.1);
        var (bubbles, view) = (Scenes.FindComponents<AtBattleCamera>()[0].Transform, CameraHelper.GetCurrentCamera()!.Transform);
        Assert.Equal((view.Position, view.Rotation), (bubbles.Position, bubbles.Rotation));

        EventCenter.targetFire(actor, Events.ON_POISON_STATE_CHANGED, false);
        Assert.Equal(0, CountShown(battle.Player, BATTLE_EFFECT.FX_GHOST));
    }

    /// <summary>
    /// Looks at direct children only, so effects that hang on a bone, such as those at the feet,
    /// are not counted here.
    /// </summary>
    static int CountShown(CharacterNetCore player, string path) =>
        player.Transform.Children.Count(child => child.SceneObject.Active && child.Name.Contains(Path.GetFileNameWithoutExtension(path)));
}
