/*
 * Each test sets up a small battle, puts a buff straight on a character with ServerDoAddBuffer,
 * provokes one event and reads the outcome from the character's data, state or buffs. Arena gives
 * two red and two blue players, Field a player, an opponent and destructible things, and the
 * training and bot battles cover skills, pickups and AI. Harm comes from Strike or a hand-built
 * DamageData where aim is irrelevant, and from real shots where it matters. What a player asks for
 * goes by command name through Arena.Send, and Run then lets delayed effects happen before the
 * assertions.
 */
using System.Numerics;
using Tavrin.Ai;
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Battle.Tests.Items;
using Tavrin.Buffs;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Settings;
using Tavrin.World;

namespace Tavrin.Battle.Tests;

/// <summary>Skills do what their cards say: to a bot, to a second enemy, and the second time.</summary>
public sealed class CardTests
{
    /// <summary>
    /// These are ids of buffs, as ServerDoAddBuffer, CheckHasBufferServer and Configs.Buff_Data
    /// take them.
    /// </summary>
    const int MedicSkill = 60121003, GasMask = 60121010, Bird = 60121013, VenomDarts = 60121014, Tracker = 60121022, Grit = 60121025, Sturdy = 60121035, LunchBreak = 60121024;
    const int Charge = 60121030, LastStand = 60121028, Gardener = 60121037, ItchingPowder = 60121041, BlastExpert = 60801001, Blink = 60121208;
    const int Shield = 70123456, Bleeding = 60130005, NumbFingers = 60130006, Twitchy = 60130008;

    [Theory, InlineData(false), InlineData(true)]
    public void Who_dies_of_ones_poison_or_drum_is_ones_kill(bool ofDrum)
    {
        var field = new Field();
        // So little health is left that the delayed damage has to finish him within the 1.3
        // seconds below, after the first hit or blast.
        field.Other.CharDataOwner.SetCurrentHealth(8);
        var numbers = new EventTrace().Of(Events.FireDamage);
        if (ofDrum)
        {
            field.Kill(field.Put<SceneOilDrum>(RESOURCES_RES_NAME.COMMON_SCENE_OILDRUM, -20, -18));
        }
        else
        {
            field.Player.Buffer.ServerDoAddBuffer(VenomDarts);
            Strike(field.Other, by: field.Player, Arena.Revolver);
        }
        field.Battle.Run(1.3);
        Assert.True(field.Other.CharDataOwner.CheckIsDie());
        // The kill is booked on both sides, as a count with the killer and as an id with the
        // victim, so both are compared together.
        Assert.Equal((1, field.Player.NetId), (field.Player.CharDataOwner.KillNum, field.Other.CharDataOwner.killerId));
        Assert.Equal(ofDrum ? 2 : 3, numbers.Lines.Count);
    }

    [Fact]
    public void An_arrow_brings_its_archers_itching_powder_to_enemies_alone()
    {
        var arena = new Arena();
        arena.Red.Buffer.ServerDoAddBuffer(ItchingPowder);
        CharacterNetCore[] all = [arena.Red, arena.Red2, arena.Blue, arena.Blue2];
        // Red himself and his mate are struck by Red's own arrow too. The expected list follows
        // the order of this array, so only the last two, the enemies, may itch.
        foreach (var struck in all)
            struck.SyncNetComp.TakeDamage(new DamageData { WeaponId = Arena.Bow, AttackerNetId = arena.Red.NetId, DamageType = BattleDamageType.GrenadeWeaponDamege, ResultDamageVal = 5 });
        Assert.Equal([false, false, true, true], all.Select(static struck => struck.Buffer.CheckHasBufferServer(Twitchy)));
    }

    [Fact]
    public void The_server_takes_neither_shots_nor_medicine_from_who_may_not_use_them()
    {
        var arena = new Arena();
        var (red, blue) = (arena.Red, arena.Blue);
        arena.Arm(red, Arena.Rifle);
        var bandage = arena.Battle.Give(red, Arena.Bandage);
        // The forbidden round must come first: it is judged by Blue still having 100 health, which
        // the permitted shot of the second round takes away.
        foreach (var isBanned in (bool[])[true, false])
        {
            foreach (var id in (int[])[NumbFingers, Bleeding])
            {
                if (isBanned) red.Buffer.ServerDoAddBuffer(id);
                else red.Buffer.ServerDoRemoveBuffer(id);
            }
            arena.Shoot(blue, CharacterBonePartType.Spine);
            Arena.Send(red, "Cmd_UseItem", bandage.NetId);
            // While forbidden, Blue is unhurt and no bandage is begun. Once both buffs are gone,
            // the same two requests must succeed, which shows that the buffs were what stopped
            // them.
            Assert.Equal((isBanned, !isBanned), (blue.CharDataOwner.currentHealth == 100, red.StateComp.CheckCurSubState(ESubStateType.UseItem)));
        }
    }

    [Fact]
    public void A_bandage_half_done_does_not_heal_who_starts_to_bleed()
    {
        var arena = new Arena();
        var red = arena.Red;
        red.CharDataOwner.SetCurrentHealth(50);
        Arena.Send(red, "Cmd_UseItem", arena.Battle.Give(red, Arena.Bandage).NetId);
        arena.Battle.Run(1);
        // This proves that the bandage was under way. Without it the last assertion would also
        // hold if the use had never begun.
        Assert.True(red.StateComp.CheckCurSubState(ESubStateType.UseItem));
        red.Buffer.ServerDoAddBuffer(Bleeding);
        arena.Battle.Run(3);
        Assert.Equal((50, false), (red.CharDataOwner.currentHealth, red.StateComp.CheckCurSubState(ESubStateType.UseItem)));
    }

    [Fact]
    public void A_bot_puts_its_gun_away_and_leaves_its_medicine_while_they_are_forbidden()
    {
        var battle = new BotBattle().Begin();
        var bot = battle.Place(new Vector3(0, 0, 60), level: 1, (BotBattle.RifleAmmo, 120), (BotBattle.Skylark, 1), (BotBattle.FirstAidKit, 1));
        // The gun has to be in hand and, on the next line, the medicine found before the buffs
        // arrive. Otherwise the two nulls at the end would prove nothing.
        TestBattle.RunUntil(() => bot.Actor.m_WeaponsManger!.GetActiveWeapon() is { IsGun: true }, "its rifle in hand");
        Assert.NotNull(StateAITreatment.FindMedicine(bot.Actor));
        foreach (var id in (int[])[NumbFingers, Bleeding]) bot.Buffer.ServerDoAddBuffer(id);
        battle.Battle.Run(1);
        Assert.Null(bot.Actor.m_WeaponsManger!.GetActiveWeapon());
        Assert.Null(StateAITreatment.FindMedicine(bot.Actor));
    }

    [Fact]
    public void A_tracker_shows_all_whom_he_fights_at_once()
    {
        var arena = new Arena();
        arena.Red.Buffer.ServerDoAddBuffer(Tracker);
        Strike(arena.Blue, by: arena.Red);
        Strike(arena.Blue2, by: arena.Red);
        // The keys are sorted, so the order of the blows does not matter, but the expectation
        // relies on Blue having the lower id of the two.
        Assert.Equal([arena.Blue.NetId, arena.Blue2.NetId], arena.Red.CharDataOwner.playerSeeDic.Keys.Order());
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_hand_grenade_hits_as_a_bullet_does_but_not_ones_mates(bool isEnemys)
    {
        var arena = new Arena();
        var (thrower, victim) = (arena.Red, isEnemys ? arena.Blue : arena.Red2);
        thrower.Buffer.ServerDoAddBuffer(Tracker);
        victim.Buffer.ServerDoAddBuffer(Grit);
        // One blow tests both sides: Tracker reacts for the thrower and Grit for the victim. From
        // an enemy both must answer, from a mate neither.
        victim.SyncNetComp.TakeDamage(new DamageData { WeaponId = Arena.Frag, AttackerNetId = thrower.NetId, DamageType = BattleDamageType.GrenadeDamege, ResultDamageVal = 5 });
        Assert.Equal((isEnemys, isEnemys), (thrower.CharDataOwner.playerSeeDic.ContainsKey(victim.NetId), victim.CharDataOwner.curEnergy > 0));
    }

    [Theory, InlineData(40300002, 87), InlineData(40300003, 115)]
    public void Medicine_heals_up_to_a_share_of_what_a_sturdy_player_has(int medicine, int health)
    {
        var arena = new Arena();
        var red = arena.Red;
        red.Buffer.ServerDoAddBuffer(Sturdy);
        // Health starts far below either goal, so the end value shows where the healing stops. The
        // 115 lies above the usual 100 and is reachable only with the raised maximum.
        red.CharDataOwner.SetCurrentHealth(5);
        Arena.Send(red, "Cmd_UseItem", arena.Battle.Give(red, medicine).NetId);
        arena.Battle.Run(7.2);
        Assert.Equal(health, red.CharDataOwner.currentHealth);
    }

    [Fact]
    public void A_gardeners_second_kill_mends_his_bush_and_fills_no_bag()
    {
        var arena = new Arena();
        arena.Red.Buffer.ServerDoAddBuffer(Gardener);
        // His camouflage makes way for the first one.
        arena.Red.ItemNetComp.WearSpecialItem(Goods.SummonedBush);
        // Zero means that no bush has been measured yet. The first kill records its full
        // durability and the bush is then worn down to 1. After the second kill it must be back at
        // the recorded value.
        var durability = 0f;
        foreach (var victim in (CharacterNetCore[])[arena.Blue, arena.Blue2])
        {
            // The first blow may only knock him down, so a second follows unless he is already
            // dead.
            for (var blow = 0; blow < 2 && !victim.CharDataOwner.CheckIsDie(); blow++) Arena.Fell(victim, by: arena.Red);
            var bush = arena.Red.CharData.GetEqpData<CharEqpItemArmor>(CharEqpItemType.Special)!;
            if (durability == 0) durability = bush.Durability;
            Assert.Equal(durability, bush.Durability);
            bush.Durability = 1;
        }
        // The second kill's bush must go into mending the worn one and not end up as a spare in
        // the bag.
        Assert.Empty(arena.Red.CharDataOwner.bagItemData);
    }

    [Fact]
    public void A_scouts_bird_leaves_when_its_time_is_over()
    {
        var battle = TestBattle.Training();
        battle.Player.Buffer.ServerDoAddBuffer(Bird);
        battle.Player.Buffer.useSkill();
        battle.Run(1);
        Assert.Single(Scenes.FindComponents<ScoutBird>());
        // LiftTime is in milliseconds and Run takes seconds. The second already run comes on top,
        // so the check falls about a second after the bird's time.
        battle.Run(Configs.Buff_Data[Bird].LiftTime / 1000);
        Assert.Empty(Scenes.FindComponents<ScoutBird>());
    }

    [Theory, InlineData(false, 10), InlineData(true, 7)]
    public void A_gas_mask_helps_against_the_weakest_poison_too(bool hasMask, int lost)
    {
        var victim = new Arena().Blue;
        if (hasMask) victim.Buffer.ServerDoAddBuffer(GasMask);
        // Ten hits of one point each: in whole points a single hit cannot be lessened by 30%, so
        // the mask shows only in the sum, 7 lost instead of 10.
        for (var second = 0; second < 10; second++) victim.CharDataOwner.TakeDamage(1, BattleDamageType.PoisonDamage, 0, DamagePart.Body);
        Assert.Equal(100 - lost, victim.CharDataOwner.currentHealth);
    }

    [Fact]
    public void Medic_and_lunch_break_count_an_iced_banana_as_food()
    {
        const int IcedBanana = 40402005;
        var arena = new Arena();
        foreach (var id in (int[])[MedicSkill, LunchBreak]) arena.Red.Buffer.ServerDoAddBuffer(id);
        Arena.Send(arena.Red, "Cmd_UseItem", arena.Battle.Give(arena.Red, IcedBanana).NetId);
        var data = arena.Red.CharDataOwner;
        // Both rates are read with no Run in between, while the banana is still being eaten. Medic
        // shortens its use by a quarter, and Lunch break takes a fifth off bullet damage during
        // the meal.
        Assert.Equal((-0.25f, -0.2f), (data.GetItemUseTimeChange(BattleItemType.EnergyFood), data.GetBulletDamageRate(WeaponType.Assault)));
    }

    [Fact]
    public void A_blast_experts_second_frag_counts_towards_what_he_picks_up_by_himself()
    {
        var battle = TestBattle.Training();
        battle.Player.Buffer.ServerDoAddBuffer(BlastExpert);
        // The wish is for two frags. A blast expert's frags turn into another item in his bag, yet
        // they must count: after the first he still wants more, after the second he does not.
        GameSettings.Instance.PickupSetting.m_AutoPickupDic[Arena.Frag] = 2;
        foreach (var wantsMore in (bool[])[true, false])
        {
            battle.Give(battle.Player, Arena.Frag, count: 1);
            Assert.Equal(wantsMore, BagModel.Instance.AutoPickup(Arena.Frag));
        }
    }

    [Fact]
    public void A_shield_wears_by_whatever_it_stops_and_nothing_mends_it()
    {
        var arena = new Arena();
        arena.Battle.Place(arena.Blue2, Arena.Center + new Vector3(30, 0, 0));
        arena.Battle.Place(arena.Blue, Arena.Center, yaw: 180);
        arena.Blue.Buffer.ServerDoAddBuffer(Shield);
        GameWorld.RunFrames(3);
        // Each entry holds who bore the shield and whether the damage was above zero, so a hit
        // that mended the shield or cost it nothing would show as false.
        List<(uint, bool)> worn = [];
        EventCenter.register(Events.BUFFER_SHIELD_ON_HIT, (bearer, damage) => worn.Add((bearer, damage > 0)));

        // Past his body, with nobody behind it.
        arena.Arm(arena.Red, Arena.Rifle);
        arena.Battle.Shoot(arena.Red, Arena.Rifle, arena.Blue.Transform.Position + new Vector3(0.45f, 1, -0.5f), range: 250);
        arena.Arm(arena.Red, Const.MGLId);
        var origin = arena.Red.Transform.Position + Vector3.UnitY;
        Arena.Send(arena.Red, "Cmd_MGLFire", origin, origin, Vector3.UnitZ);
        arena.Battle.Run(1);

        Assert.Equal([(arena.Blue.NetId, true), (arena.Blue.NetId, true)], worn);
        Assert.Equal(100, arena.Blue.CharDataOwner.currentHealth);
        // Runs over the table instead of firing every gun: the last body factor of a gun must
        // never give a negative shield damage, since that would add to the shield.
        Assert.All(Configs.Weapon.Values.Where(static gun => gun.WeaponPos.Length > 2), static gun => Assert.True(DamageRules.ToShield(gun, gun.WeaponPos[^1]) >= 0));
    }

    [Fact]
    public void A_blink_waits_for_its_rider_to_land_and_is_ready_when_its_icon_is()
    {
        var battle = TestBattle.Training();
        var (player, uses) = (battle.Player, 0);
        EventCenter.register(Events.BUFFER_TRIGGER_ON_USE_SKILL, _ => uses++);
        player.CharDataOwner.isMounting = true;
        // This use, while mounted, must be refused without starting the cooldown. Had it started
        // one, the use right after landing would fail and the count would end at 1.
        player.Buffer.useSkill();
        Assert.Equal(0, uses);
        player.CharDataOwner.isMounting = false;
        player.Buffer.useSkill();
        // The cooldown is in milliseconds. Only 0.05 seconds are added, so the skill must be ready
        // practically when the displayed time runs out.
        battle.Run(player.Buffer.activeSkillFirstCoolTime / 1000 + 0.05);
        player.Buffer.useSkill();
        Assert.Equal(2, uses);
    }

    [Fact]
    public void Armour_does_not_wear_where_its_wearer_cannot_be_hurt()
    {
        var arena = new Arena();
        var vest = arena.Blue.CharData.GetEqpData<CharEqpItemArmor>(arena.Battle.Give(arena.Blue, Arena.Armor).NetId)!;
        var whole = vest.Durability;
        // The vest goes on first and its durability is noted before he becomes invincible, so the
        // comparison covers the blow alone.
        arena.Blue.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.Invincible);
        Strike(arena.Blue, by: arena.Red);
        Assert.Equal(whole, vest.Durability);
    }

    [Fact]
    public void What_an_attackers_skills_add_counts_on_things_as_on_people()
    {
        var field = new Field("BattleConfig.69.Para=4|900|0");
        var tree = field.Put<SceneBananaTree>(RESOURCES_RES_NAME.COMMON_SCENE_BANANATREE, 6, 5);
        field.Player.Buffer.ServerDoAddBuffer(Charge);
        Arena.Send(field.Player, "Cmd_InFiveSprint");
        // Charge pays for one hit only: the first takes 25 from the tree, the second the plain 10.
        foreach (var loss in (int[])[25, 10])
        {
            var before = tree.CurrentHealth;
            field.Hit(tree, BattleDamageType.GunDamage, 1);
            Assert.Equal(loss, before - tree.CurrentHealth);
        }
        field.Player.Buffer.ServerDoAddBuffer(LastStand);
        // At 20 health Last stand applies and raises the plain 10 by a fifth, to 12. Charge is
        // already used up and adds nothing here.
        field.Player.CharDataOwner.SetCurrentHealth(20);
        var health = tree.CurrentHealth;
        field.Hit(tree, BattleDamageType.GunDamage, 1);
        Assert.Equal(12, health - tree.CurrentHealth);
    }

    /// <summary>
    /// Deals the damage directly, with no shot that could miss. The rate of 0.01 keeps the blow
    /// small, so it sets off whatever reacts to a hit without killing the victim by itself.
    /// </summary>
    static void Strike(CharacterNetCore victim, CharacterNetCore by, int weaponId = Arena.Rifle) =>
        victim.SyncNetComp.TakeDamage(victim.Transform.Position, DamagePart.Body, by.NetId, weaponId, finalDamageRate: 0.01f);
}
