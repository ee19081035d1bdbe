/*
 * Checks what shots, swings, blasts and the world's own damage take from a player's health, and
 * what is counted for it. Each test sets up an arena where Red attacks Blue, arms and places them,
 * sends the command a client would send, or calls the damage methods directly, and reads the loss
 * through Lost. The constructor sets the config override before it builds the arena, so that order
 * must stay. Expected numbers follow from the rates of the weapon, the part and the armour,
 * multiplied and then rounded up once.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using static Tavrin.Battle.Tests.Characters.Arena;

namespace Tavrin.Battle.Tests.Characters;

/// <summary>At 15 m the rifle deals 23.25, twice that to the head and 0.8 of it to a limb. Light armour takes a quarter, less the rifle's 0.05. Damage is rounded up.</summary>
public sealed class DamageTests
{
    const int PiercingPart = 20106002, SparedHealth = 15;

    readonly Arena arena;

    public DamageTests()
    {
        // Has to come before the arena is built; a field initialiser for the arena would run ahead
        // of this line.
        ConfigOverrides.Add($"AIConfig.1.HitThreshold={SparedHealth}");
        arena = new Arena();
    }

    CharacterNetCore Red => arena.Red;

    CharacterNetCore Blue => arena.Blue;

    /// <summary>
    /// Counts from a full health of 100, so it turns negative for a player with extra health.
    /// </summary>
    int Lost => 100 - Blue.CharDataOwner.currentHealth;

    /// <summary>
    /// Head 23.25 × 2 = 46.5, so 47; limb 23.25 × 0.8 = 18.6, so 19. Armour leaves 1 - (0.25 -
    /// 0.05) = 0.8: body 18.6, so 19; limb 14.88, so 15; helmeted head 37.2, so 38. Body armour
    /// does not cover the head, which still loses 47.
    /// </summary>
    [Theory]
    [InlineData(CharacterBonePartType.Spine, 0, 24), InlineData(CharacterBonePartType.Head, 0, 47), InlineData(CharacterBonePartType.LeftCalf, 0, 19)]
    [InlineData(CharacterBonePartType.Spine, Armor, 19), InlineData(CharacterBonePartType.LeftCalf, Armor, 15)]
    [InlineData(CharacterBonePartType.Head, Helmet, 38), InlineData(CharacterBonePartType.Head, Armor, 47)]
    public void A_bullet_hurts_by_the_part_and_what_covers_it(CharacterBonePartType part, int worn, int damage)
    {
        arena.Arm(Red, Rifle);
        if (worn != 0) arena.Battle.Give(Blue, worn);
        arena.Shoot(Blue, part);
        Assert.Equal(damage, Lost);
        Assert.Equal((damage, part == CharacterBonePartType.Head ? 1 : 0), ((int)Red.CharDataOwner.HurtVal, Red.CharDataOwner.HeadShotCount));
        // The health in CharData must follow that in CharDataOwner.
        Assert.Equal(100 - damage, Blue.CharData.currentHealth);
    }

    /// <summary>
    /// A pierced wall costs the bullet some of its force: 17 are left of 24. Stone, or a second
    /// wooden wall, stops it even with the part.
    /// </summary>
    [Theory]
    [InlineData("Wood", true, 17), InlineData("Wood", false, 0), InlineData("Stone", true, 0), InlineData("Wood Wood", true, 0)]
    public void Only_a_piercing_gun_shoots_through_one_wooden_wall(string walls, bool pierces, int damage)
    {
        arena.Arm(Red, Rifle);
        if (pierces) arena.Battle.Give(Red, PiercingPart);
        // Each word is the tag of one wall, and each further wall stands a metre nearer to Blue.
        foreach (var (index, tag) in walls.Split(' ').Index()) Box(new(0, 1.5f, -5 + index), new(3, 3, 0.2f), tag);
        arena.Shoot(Blue, CharacterBonePartType.Spine);
        Assert.Equal(damage, Lost);
    }

    [Fact]
    public void A_bullet_ends_in_the_first_enemy_and_passes_a_teammate()
    {
        arena.Arm(Red, Rifle);
        arena.Battle.Place(arena.Red2, Center + new Vector3(0, 0, -5));
        arena.Battle.Place(arena.Blue2, Center + new Vector3(0, 0, 2));
        Box(new(0, 1.5f, 4), new(3, 3, 0.2f), ETag.Stone);
        // A bullet that went on through Blue and his teammate would reach this wall, and the test
        // would fail.
        EventCenter.register(Events.BE_HIT_EXCEPT_PLAYER, (_, _) => Assert.Fail("The wall behind them was hit."));
        arena.Shoot(Blue, CharacterBonePartType.Spine);
        // The teammate in front is passed unhurt, Blue loses 24, and his teammate behind him is
        // not reached.
        Assert.Equal([100, 76, 100], new[] { arena.Red2, Blue, arena.Blue2 }.Select(player => player.CharDataOwner.currentHealth));
    }

    [Theory, InlineData(eActorState.Stand, 2.2f), InlineData(eActorState.Squat, 1.3f), InlineData(eActorState.Prone, 0.8f)]
    public void A_head_shot_counts_in_every_pose_and_through_the_capsule_around_the_body(eActorState pose, float headIsBelow)
    {
        arena.Arm(Red, Rifle);
        arena.Battle.Place(Blue, Center, yaw: 180);
        Blue.Actor.m_Animator!.SetInt(AnimHelper.poseStateAnimHashId, (int)pose);
        // The pose needs time to settle before the head is where the shot looks for it.
        arena.Battle.Run(2);
        // Makes sure that the pose was really taken; a head still at standing height would prove
        // nothing for the lower ones.
        Assert.InRange(PointOn(Blue, CharacterBonePartType.Head).Y - Center.Y, 0, headIsBelow);
        var hull = new SceneObject("hull", Blue.SceneObject) { Layer = ELayer.IgonreRaycast }.Add<CapsuleCollider>();
        hull.IsTrigger = true;
        // Centred at 1 m and 3 m high, it reaches from -0.5 m to 2.5 m, so a shot at the head
        // meets it first in each of the poses.
        hull.Center = Vector3.UnitY;
        hull.Height = 3;
        arena.Shoot(Blue, CharacterBonePartType.Head);
        Assert.Equal(47, Lost);
    }

    [Theory, InlineData(25), InlineData(-25)]
    public void Whoever_lies_on_a_slope_is_hit_where_his_feet_are_seen_along_it(float degrees)
    {
        arena.Arm(Red, Rifle);
        Blue.Actor.SetAimIKState(false);
        Blue.Actor.m_Animator!.SetInt(AnimHelper.poseStateAnimHashId, (int)eActorState.Prone);
        arena.Battle.Run(2);
        // Measured on level ground and kept as an offset, to be applied once as it is and once
        // turned with the slope.
        var feet = PointOn(Blue, CharacterBonePartType.LeftFoot) - Center;

        var place = Center + Vector3.UnitY * 10;
        var slope = new SceneObject("slope").Add<BoxCollider>();
        slope.Size = new Vector3(8, 1, 8);
        slope.Transform.Rotation = Maths.Euler(degrees, 0, 0);
        // The box is 1 m thick, so moving its centre down by half of that along its own up puts
        // the surface exactly at the place.
        slope.Transform.Position = place - slope.Transform.Up / 2;
        arena.Battle.Place(Blue, place);
        arena.Battle.Run(2);

        // Here the feet would be if he lay level in spite of the slope, so the shot must miss.
        ShootFromTheSide(place + feet);
        Assert.Equal(0, Lost);
        ShootFromTheSide(place + slope.Transform.TransformDirection(feet));
        // A limb at 15 m, 23.25 × 0.8 = 18.6, rounded up.
        Assert.Equal(19, Lost);

        void ShootFromTheSide(Vector3 at)
        {
            // 15 m to the side, so that the distance gives the usual damage and the line of fire
            // runs across the slope.
            arena.Battle.Place(Red, at - new Vector3(15, 1.2f, 0), yaw: 90);
            arena.Battle.Shoot(Red, Rifle, at, range: 250);
        }
    }

    [Theory, InlineData(2, 47), InlineData(4, 0)]
    public void An_assisted_shot_follows_an_enemy_who_has_moved_a_little(float movedMetres, int damage)
    {
        arena.Arm(Red, Rifle);
        var origin = Red.Transform.Position + Vector3.UnitY;
        // Noted before Blue moves, as the shooter's client still sees him there.
        var (seenAt, head) = (Blue.Transform.Position, PointOn(Blue, CharacterBonePartType.Head));
        arena.Battle.Place(Blue, seenAt - (Vector3.UnitX * movedMetres));
        // The command carries the place where the target was seen and the hit relative to it. A
        // gap of 2 m is forgiven and the head still counts; one of 4 m is not.
        Send(Red, "CmdFireWithAutoAim", origin, head - origin, 250f, Rifle, Blue.NetId, seenAt, head - seenAt);
        Assert.Equal(damage, Lost);
    }

    /// <summary>
    /// One thing is wrong in each case: a weapon he does not hold, a range one metre past the 250
    /// that other shots use, or a muzzle 30 m behind him.
    /// </summary>
    [Theory, InlineData(0, 250, SecondRifle), InlineData(0, 251, Rifle), InlineData(-30, 250, Rifle)]
    public void A_shot_that_his_gun_could_not_fire_is_dropped(float offset, float range, int weaponId)
    {
        arena.Arm(Red, Rifle);
        Send(Red, "CmdFire", Red.Transform.Position + new Vector3(0, 1, offset), Vector3.UnitZ, range, weaponId);
        // A dropped shot must not enter his count of bullets either.
        Assert.Equal((0, 0), (Lost, Red.CharDataOwner.BulletsTotal));
    }

    [Fact]
    public void The_modifiers_of_both_sides_multiply()
    {
        arena.Arm(Red, Rifle);
        Red.CharDataOwner.ChangeFirstAddDamage(6);
        Red.CharDataOwner.ChangeWeaponDamageRate(WeaponType.Assault, 1);
        Blue.CharDataOwner.ChangeBulletDamageRate(WeaponType.Assault, 0.5f);
        Blue.CharDataOwner.ChangePartDamageRate(BattleItemType.Armor, -0.5f);
        arena.Shoot(Blue, CharacterBonePartType.Spine);
        // (23.25 + 6) × 2 × 1.5 × 0.5 = 43.875, rounded up. A change of rate adds to 1, so +1
        // doubles and -0.5 halves.
        Assert.Equal(44, Lost);
    }

    /// <summary>
    /// 42 is also what the bat takes from a Blue without armour in the next test, so the armour
    /// changes nothing.
    /// </summary>
    [Theory, InlineData(Bat, false, 42), InlineData(Const.RiotId, false, 18), InlineData(Bat, true, 0)]
    public void A_swing_passes_armour_but_no_wall(int weaponId, bool wall, int damage)
    {
        // RiotId needs no arming; the swing counts without it.
        if (weaponId != Const.RiotId) arena.Arm(Red, weaponId);
        arena.Battle.Give(Blue, Armor);
        arena.Battle.Place(Red, Center + new Vector3(-0.5f, 0, -1.5f));
        if (wall) Box(new(0, 1.5f, -0.8f), new(5, 3, 0.1f), ETag.Wood);
        Send(Red, "CmdAttack", Red.Transform.Position + Vector3.UnitY, Vector3.UnitZ, weaponId);
        Assert.Equal(damage, Lost);
    }

    [Theory, InlineData(0, 42), InlineData(-0.4f, 0)]
    public void A_swing_meets_whoever_is_in_the_middle_of_the_picture(float turned, int damage)
    {
        arena.Arm(Red, Bat);
        arena.Battle.Place(Red, Center + new Vector3(-1.3f, 0, -0.6f));
        // The swing starts at the camera, 0.6 m to the left of Blue and 4.2 m before him. Straight
        // on it passes close enough; turned by -0.4 it is 0.6 + 0.4 × 4.2 = 2.28 m off when it
        // reaches him.
        Send(Red, "CmdAttack", Red.Transform.Position + new Vector3(0.7f, 1.6f, -3.6f), new Vector3(turned, 0, 1), Bat);
        Assert.Equal(damage, Lost);
    }

    [Fact]
    public void A_swing_from_elsewhere_or_in_no_direction_meets_nobody()
    {
        arena.Arm(Red, Bat);
        arena.Battle.Place(Red, Center + new Vector3(0, 0, -1.5f));
        var chest = Red.Transform.Position + Vector3.UnitY;
        // From 50 m behind his chest, then with a direction that is not a number, then with one of
        // no length.
        foreach (var (from, way) in new[] { (chest - Vector3.UnitZ * 50, Vector3.UnitZ), (chest, new Vector3(float.NaN)), (chest, Vector3.Zero) })
            Send(Red, "CmdAttack", from, way, Bat);
        Assert.Equal(0, Lost);
        // The same stance with a proper swing does hurt, so the misses above were not a matter of
        // distance.
        Send(Red, "CmdAttack", chest, Vector3.UnitZ, Bat);
        Assert.NotEqual(0, Lost);
    }

    [Fact]
    public void The_pellets_of_a_shot_are_one_head_shot_and_those_into_a_dead_mans_head_are_none()
    {
        const int Shotgun = 10106001;
        arena.Arm(Red, Shotgun);
        arena.Battle.Place(Red, Center - Vector3.UnitZ * 5);
        // Raises the cap first and then fills it, so that Blue outlives six pellets to the head.
        Blue.CharDataOwner.ChangeExtraHealth(1000);
        Blue.CharDataOwner.SetCurrentHealth(1000);
        // Two shots that a bad line brings together.
        Shoot();
        Shoot();
        Blue.CharDataOwner.Suicide();
        arena.Battle.Run(seconds: 0.5);
        // Sent into the dead man, so the count must stay at two.
        Shoot();
        Assert.Equal(2, Red.CharDataOwner.HeadShotCount);

        void Shoot()
        {
            var eye = Red.Transform.Position + (Vector3.UnitY * 1.6f);
            var head = PointOn(Blue, CharacterBonePartType.Head) - eye;
            // Three pellets and then one effect make up a shot. No time passes between the first
            // two shots, so nothing but the effect command lies between their pellets.
            for (var pellet = 0; pellet < 3; pellet++) Send(Red, "CmdFire", eye, head, 50f, Shotgun);
            Send(Red, "Cmd_FireEffect", 1);
        }
    }

    [Fact]
    public void A_swing_at_his_head_counts_as_one()
    {
        arena.Arm(Red, Bat);
        arena.Battle.Place(Red, Center + new Vector3(0, 0, -1.5f));
        var eye = Red.Transform.Position + (Vector3.UnitY * 1.6f);
        Send(Red, "CmdAttack", eye, PointOn(Blue, CharacterBonePartType.Head) - eye, Bat);
        // A swing at the body takes 42, so more than that shows that the head was rated as such.
        Assert.Equal((1, true), (Red.CharDataOwner.HeadShotCount, Lost > 42));
    }

    [Theory, InlineData("stands behind the shooter"), InlineData("has died and faded"), InlineData("has left")]
    public void A_bullet_passes_an_enemy_who(string other)
    {
        arena.Arm(Red, Rifle);
        var second = arena.Battle.AddPlayer("third", "greens");
        // Two metres behind Red or four in front of him; either way on the line from the camera to
        // Blue.
        arena.Battle.Place(second, Red.Transform.Position + (Vector3.UnitZ * (other == "stands behind the shooter" ? -2 : 4)));
        var eyes = 1.2f;
        if (other == "has died and faded")
        {
            second.CharDataOwner.Suicide();
            // Behind the body, on the same ground.
            Blue.Actor.m_Animator!.SetInt(AnimHelper.poseStateAnimHashId, (int)eActorState.Prone);
            arena.Battle.Run(2.2);
            // Blue lies down now, so the camera sinks to the height of his spine and the shot runs
            // flat over the ground where the dead man lies.
            eyes = PointOn(Blue, CharacterBonePartType.Spine).Y - Center.Y;
        }
        if (other == "has left") second.Identity.SetVisibleInClient(false);

        // From his camera, as his client sends it.
        var camera = Red.Transform.Position + new Vector3(0, eyes, -4);
        Send(Red, "CmdFire", camera, PointOn(Blue, CharacterBonePartType.Spine) - camera, 250f, Rifle);
        // A dead second player has no health to compare, so he counts as 100; alive, he must not
        // have lost any.
        Assert.Equal((24, 100), (Lost, Math.Max(second.CharDataOwner.currentHealth, second.CharDataOwner.CheckIsDie() ? 100 : 0)));
    }

    [Fact]
    public void The_swords_burst_hurts_for_its_fixed_amount()
    {
        arena.Battle.Give(Blue, Armor);
        arena.Battle.Place(Red, Center + new Vector3(0, 0, -2));
        // Without the sword in hand the command does nothing.
        Send(Red, "Cmd_BurstDamage");
        Assert.Equal(0, Lost);
        arena.Arm(Red, Const.EnergySwordId);
        Send(Red, "Cmd_BurstDamage");
        // Blue wears armour, yet the amount is not reduced.
        Assert.Equal(70, Lost);
    }

    /// <summary>
    /// Armour takes its full quarter of a blast, 60 × 0.75 = 45, as there is no rifle to lessen it.
    /// True damage passes it whole.
    /// </summary>
    [Theory]
    [InlineData(BattleDamageType.GrenadeDamege, 45), InlineData(BattleDamageType.GrenadeWeaponDamege, 45)]
    [InlineData(BattleDamageType.OilDrumDamage, 45), InlineData(BattleDamageType.TrueDamage, 60)]
    public void Armour_softens_a_blast_without_wearing(BattleDamageType type, int damage)
    {
        arena.Battle.Give(Blue, Armor);
        Blue.SyncNetComp.TakeDamage(new DamageData { AttackerNetId = Red.NetId, DamageType = type, ResultDamageVal = 60 });
        // The durability is read as well, since a blast must not use the armour up.
        Assert.Equal((damage, 80), (Lost, Blue.CharData.GetEqpData<CharEqpItemArmor>(CharEqpItemType.Armor)!.Durability));
    }

    /// <summary>
    /// The rate is lowered for poison alone: 10 × (1 - 0.3) = 7, while the other kind keeps its 10.
    /// </summary>
    [Theory, InlineData(BattleDamageType.PoisonDamage, 7, KillDamageType.LIGHT), InlineData(BattleDamageType.BoomDamage, 10, KillDamageType.BOOM)]
    public void The_world_hurts_and_is_named_in_the_feed(BattleDamageType type, int damage, KillDamageType named)
    {
        Blue.CharDataOwner.ChangePosionDamageRate(0.3f);
        Blue.CharDataOwner.TakeDamage(10, type, 0, DamagePart.Body);
        Assert.Equal(damage, Lost);
        Blue.CharDataOwner.TakeDamage(500, type, 0, DamagePart.Body);
        // One line in all, so the first, harmless blow must not have been reported.
        Assert.Equal([(named, KillDieType.DOWN)], arena.Feed.Select(line => (line.damageType, line.dieType)));
    }

    [Fact]
    public void A_heal_counts_only_up_to_the_cap()
    {
        var health = Blue.CharDataOwner;
        health.SetCurrentHealth(90);
        health.HPModify(30, 0, BattleDamageType.None, DamagePart.Body);
        // From 90 only 10 of the 30 fit below 100, and only those count as healed.
        Assert.Equal((100, 10), (health.currentHealth, health.CureVal));
        health.ChangeExtraHealth(50);
        // Extra health lifts the current health along with the cap, and taking it away brings both
        // down again.
        Assert.Equal(150, health.currentHealth);
        health.ChangeExtraHealth(-50);
        Assert.Equal(100, health.currentHealth);
    }

    /// <summary>
    /// The threshold itself still spares him: at 15 he loses nothing, at 16 he is hurt.
    /// </summary>
    [Theory, InlineData(0, false), InlineData(1, true)]
    public void A_bot_spares_a_human_who_is_nearly_dead(int aboveThreshold, bool hurts)
    {
        var bot = arena.Battle.AddBot("bot");
        var health = SparedHealth + aboveThreshold;
        Blue.CharDataOwner.SetCurrentHealth(health);
        // The rate makes the hit tiny, but rounding up still leaves a loss to be seen.
        Blue.SyncNetComp.TakeDamage(bot.Transform.Position, DamagePart.Body, bot.NetId, Rifle, finalDamageRate: 0.01f);
        Assert.Equal(hurts, Blue.CharDataOwner.currentHealth < health);
    }
}
