/*
 * Checks how practice targets take damage, fall, rise again and move, with the player of a
 * Training battle as the attacker. xUnit makes a new instance for each test case, so each starts
 * with its own battle and full health. Most tests call Place to load and spawn a target, Hit to
 * damage it, and battle.Run to let time pass before they read health or transforms. The last one
 * uses the targets that the scene itself registers and a real shot.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Battle.Tests.Modes;

public sealed class TargetTests
{
    const int Rifle = 10101001;
    const int Bat = 10301002;

    readonly TestBattle battle = TestBattle.Training();

    [Theory]
    [InlineData(5)]
    [InlineData(-5)]
    public void A_target_falls_away_from_the_player_at_the_sixth_hit_of_34_and_rises_after_two_seconds(float metresAhead)
    {
        var (setting, target) = Place(metresAhead);
        // A blast of 33.2 costs 34, as damage is rounded up: five hits leave 200 - 5 * 34 = 30.
        for (var hit = 0; hit < 5; hit++) Hit(target, BattleDamageType.GrenadeDamege, blast: 33.2f);
        Assert.Equal((30, 1f), (target.CurrentHealth, MathF.Round(target.Transform.Up.Y)));

        Hit(target, BattleDamageType.GrenadeDamege, blast: 33.2f);
        // The sixth hit brings the health to -4. This seventh must change nothing, which the -4
        // read further down proves.
        Hit(target, BattleDamageType.GrenadeDamege, blast: 33.2f);
        Assert.True(setting.targetModel!.Transform.Up.Y > 0.9f, "It lay at once.");
        battle.Run(seconds: 1.8);
        Assert.Equal(-4, target.CurrentHealth);
        // Up.Z takes the sign of metresAhead: a target at +5 tips towards +Z and one at -5 towards
        // -Z, so both fall away from the player.
        Assert.Equal(MathF.Sign(metresAhead), target.Transform.Up.Z, precision: 3);
        Assert.Equal(MathF.Sign(metresAhead), setting.targetModel.Transform.Up.Z, precision: 3);

        battle.Run(seconds: 0.7);
        Assert.Equal(200, target.CurrentHealth);
        Assert.Equal(1, setting.targetModel.Transform.Up.Y, precision: 3);
    }

    [Fact]
    public void A_gun_hurts_by_range_and_rate_and_a_melee_weapon_by_its_row_alone()
    {
        var (setting, target) = Place(metresAhead: 10);
        var numbers = new List<float>();
        EventCenter.register(Events.FireDamage, (damage, _) => numbers.Add(damage));
        // The factor 0.5 is the DamageRate that Hit puts into its damage data. The melee hit
        // carries it too, yet must deal the plain damage of its row.
        var shot = CommonTool.GetGunDamage(Configs.Weapon[Rifle], 10) * 0.5f;

        Hit(target, BattleDamageType.GunDamage, Rifle);
        Hit(target, BattleDamageType.MeleeDamage, Bat);
        // Neither the poison nor the gun shot after the move of 1000 metres may report a number or
        // cost health, so only two numbers are expected.
        Hit(target, BattleDamageType.PoisonDamage, Rifle, blast: 50);
        setting.Transform.Position += new Vector3(0, 0, 1000);
        Hit(target, BattleDamageType.GunDamage, Rifle);

        Assert.Equal([shot, Configs.MeleeWeapon[Bat].Damage], numbers, (a, b) => MathF.Abs(a - b) < 0.01f);
        Assert.Equal(200 - (int)MathF.Ceiling(shot) - Configs.MeleeWeapon[Bat].Damage, target.CurrentHealth);
    }

    [Fact]
    public void A_moving_target_loops_at_its_speed_and_waits_while_it_is_down()
    {
        var (setting, target) = Place(metresAhead: 5, wayPointsRight: [10, 0]);
        // The second way point has offset 0, which is where the target starts; distances are
        // measured from there.
        var left = setting.WayTransforms[1].Position.X;
        battle.Run(seconds: 2);
        Assert.Equal(4, setting.Transform.Position.X - left, tolerance: 0.3);

        Hit(target, BattleDamageType.TrueDamage, blast: 200);
        battle.Run(seconds: 2);
        Assert.Equal(4, setting.Transform.Position.X - left, tolerance: 0.3);
        // From 4 metres it needs 3 s for the 6 metres to the far point, 5 s for the 10 metres
        // back, and in the last second gets 2 metres out again. The two seconds it was down must
        // not count.
        battle.Run(seconds: 3 + 5 + 1);
        Assert.Equal(2, setting.Transform.Position.X - left, tolerance: 0.3);
    }

    [Fact]
    public void The_range_has_targets_with_models_that_a_bullet_hits()
    {
        // The cast throws if the registry holds anything but a Target.
        var targets = battle.Manager.DataManager.GetAllDamageableTarget().Cast<Target>().ToList();
        Assert.All(targets, target => Assert.NotNull(target.SceneObject.GetInParents<TargetSetting>()!.targetModel));
        Assert.Contains(targets, target => target.SceneObject.GetInParents<TargetMovement>() != null);

        var nearest = targets.MinBy(target => Vector3.Distance(target.Transform.Position, battle.Player.Transform.Position))!;
        battle.Give(battle.Player, Rifle);
        battle.Place(battle.Player, nearest.Transform.Position - Vector3.UnitZ * 5);
        battle.Run(seconds: 1);
        battle.Shoot(battle.Player, Rifle, at: nearest.Transform.Position + Vector3.UnitY, range: 100);
        // The upper bound of 199 proves that the bullet hit, the lower one that it took no more
        // than half of the health.
        Assert.InRange(nearest.CurrentHealth, 100, 199);
    }

    (TargetSetting Setting, Target Target) Place(float metresAhead, float[]? wayPointsRight = null)
    {
        var setting = ResHelper.LoadGameObject(BATTLE_RES_NAME.RES_TRANING_TARGET)!.Get<TargetSetting>()!;
        var place = setting.Transform.Position = battle.Player.Transform.Position + new Vector3(0, 0, metresAhead);
        setting.Speed = 2;
        setting.IsMove = true;
        setting.WayTransforms = [.. (wayPointsRight ?? []).Select(x => new SceneObject { Transform = { Position = place + new Vector3(x, 0, 0) } }.Transform)];
        var manager = new SceneObject("targets").Add<TargetManager>();
        // The setting joins the manager's list before the spawn, so that the manager has it when
        // it starts.
        manager.TargetSettings.Add(setting);
        var target = setting.SceneObject.GetInChildren<Target>()!;
        NetworkServer.Spawn(manager.SceneObject);
        NetworkServer.Spawn(target.SceneObject);
        GameWorld.RunFrames(2);
        return (setting, target);
    }

    void Hit(Target target, BattleDamageType type, int weaponId = 0, float blast = 0)
    {
        target.TakeDamage(new DamageData { AttackerNetId = battle.Player.NetId, DamageType = type, WeaponId = weaponId, DamageRate = 0.5f, ResultDamageVal = blast });
        GameWorld.RunFrames(2);
    }
}
