/*
 * Checks how shells and arrows fly, strike and hurt. Arrow speed and drop are checked by
 * arithmetic alone, the rest in a running battle: by a shell launched straight from the item pool,
 * by a fire command sent as an arena player, or by the actor's draw and release events. The battle
 * must then run on, as hits and damage come with time.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Combat;

namespace Tavrin.Battle.Tests;

public class ProjectileTests
{
    /// <summary>
    /// A shell from the pool may have flown before, so its owner and camera position are set anew
    /// before Init and Fire. It starts one unit above the shooter's feet.
    /// </summary>
    static Shrapnel Launch(Shooter shooter, Vector3 direction)
    {
        var shell = ItemPool.Instance.Get<Shrapnel>(Shrapnel.TemplatePath)!;
        shell.OwnerId = shooter.Player.NetId;
        shell.rayCameraPos = shooter.Position + Vector3.UnitY;
        shell.Init(Const.MGLId);
        shell.Fire(shell.rayCameraPos, direction);
        return shell;
    }

    [Theory, InlineData(0.5f, 50, 0.141f, 12.83f), InlineData(1, 80, 1, 30), InlineData(2, 80, 1, 30), InlineData(0, 20, 0.02f, 10.4f)]
    public void A_longer_draw_flies_faster_and_further_straight_and_then_drops_harder(float draw, float speed, float straight, float gravity)
    {
        // A draw of 0.5 gives 20 + 0.5 * 60 = 50, and a draw of 2 no more than 1 does. The
        // expected gravity fits 10 + 20 * straight part: 0.141 gives 12.83.
        var config = new ArrowConfig(DamageRadius: 3, MinSpeed: 20, MaxSpeed: 80, Gravity: 10, NoGravityRate: 0.3f);
        Assert.Equal(speed, config.SpeedAt(draw), 0.01f);
        Assert.Equal(straight, ArrowConfig.StraightPart(draw), 0.001f);
        Assert.Equal(gravity, config.GravityAt(draw), 0.01f);
    }

    [Fact]
    public void A_shell_hurts_all_around_it_fully_the_shooter_too_but_nobody_behind_the_wall_that_it_struck()
    {
        var shooter = new Shooter("Weapon.10107001.Damage=40");
        // The shell strikes the near face at z = 3.9. The animal about 4.5 from there loses 40,
        // the one about 6.3 away nothing, and the one behind is nearest but covered.
        Shooter.AddWall(new(0, 2, 4), new(20, 4, 0.2f));
        var beside = shooter.AddAnimal(new(4, 0, 2));
        var behind = shooter.AddAnimal(new(0, 0, 6));
        var far = shooter.AddAnimal(new(6, 0, 2));
        Launch(shooter, Vector3.UnitZ);
        shooter.Battle.Run(0.5);
        Assert.Equal((960, 1000, 1000), (beside.CurrentHealth, behind.CurrentHealth, far.CurrentHealth));
        Assert.Equal(60, shooter.Player.CharData.currentHealth);
    }

    [Fact]
    public void It_is_seen_only_while_it_flies_goes_off_at_its_range_and_is_used_again()
    {
        var shooter = new Shooter("Weapon.10107001.WeaponPos=0|10|20|45");
        HashSet<Shrapnel> used = [];
        for (var shot = 0; shot < 5; shot++)
        {
            // Aimed half upwards, it meets no wall or floor and has to go off by itself, between
            // 0.9 and 1.3 seconds.
            var shell = Launch(shooter, Vector3.Normalize(new(0, 1, 1)));
            used.Add(shell);
            shooter.Battle.Run(0.9);
            Assert.NotEmpty(shell.Identity.Observers);
            shooter.Battle.Run(0.4);
            Assert.Empty(shell.Identity.Observers);
            Assert.Equal((false, 0), (shell.SceneObject.Active, shell.Transform.ChildCount));
        }
        Assert.Equal(2, used.Count);
    }

    [Fact]
    public void A_shell_goes_off_on_the_body_of_a_player_and_the_kill_feed_shows_its_launcher()
    {
        var arena = new Characters.Arena();
        arena.Arm(arena.Red, Const.MGLId);
        var origin = arena.Red.Transform.Position + Vector3.UnitY;
        Fire();
        Assert.Equal((100, 25), (arena.Red.CharDataOwner.currentHealth, arena.Blue.CharDataOwner.currentHealth));
        // The first shell took 75 of Blue's 100, so this one kills and brings the entry in the
        // feed.
        Fire();
        Assert.Equal((arena.Red.NetId, Const.MGLId), (arena.Feed[0].attackNetID, arena.Feed[0].weaponID));

        void Fire()
        {
            Characters.Arena.Send(arena.Red, "Cmd_MGLFire", origin, origin, Vector3.UnitZ);
            arena.Battle.Run(1);
        }
    }

    [Fact]
    public void Whoever_shoots_as_he_takes_out_his_bow_does_not_hit_himself()
    {
        var arena = new Characters.Arena();
        arena.Arm(arena.Red, Const.BowId);
        var chest = arena.Red.Transform.Position + Vector3.UnitY;
        // One point lies 0.7 behind the chest on the line of the shot, so a path from there leads
        // through Red's own body.
        Characters.Arena.Send(arena.Red, "Cmd_BowBurst", 0f, chest - Vector3.UnitZ * 0.7f, chest, Vector3.UnitZ);
        arena.Battle.Run(1);
        Assert.Equal((100, 5), (arena.Red.CharDataOwner.currentHealth, arena.Blue.CharDataOwner.currentHealth));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_drawn_bow_hits_what_the_camera_looks_at_also_through_the_archers_shield(bool hasShield)
    {
        const int Shield = 70123456, ArrowShotSound = 109;
        var shooter = new Shooter();
        if (hasShield) shooter.Player.Buffer.ServerDoAddBuffer(Shield);
        var bow = shooter.Take(Const.BowId);
        var eye = shooter.Actor.playerController!.CameraNode!;
        // AddAnimal counts from the floor and lifts the box by half a unit, so both are taken off
        // to put its middle on the camera's line.
        var animal = shooter.AddAnimal(eye.Position + eye.Forward * 40 - shooter.Position - Vector3.UnitY / 2);
        EventCenter.targetFire(shooter.Actor, Events.ACTION_CHARGE, true);
        shooter.Battle.Run(1.5);
        EventCenter.fire(Events.MSG_ACTION_BURST_ATTACK, 1.5f);
        shooter.Battle.Run(0.1);
        Assert.Contains(ArrowShotSound, Ears.InUse);
        shooter.Battle.Run(0.9);
        Assert.Equal((1000 - 95, 0), (animal.CurrentHealth, shooter.RoundsOnServer(bow)));
    }
}
