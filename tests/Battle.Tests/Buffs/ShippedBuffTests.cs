/*
 * Checks the whole Buff_Data table: what a buff changes on its holder must be gone once it is
 * removed or he dies. Modifiers condenses a player into a list of numbers, and the tests compare
 * such lists from before and after. BeginAtOnce must run before the battle is made, because it
 * restarts the world and overrides the triggers. Another test pins the sign and size of some
 * summed effects.
 */
using Tavrin.Buffs;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;

namespace Tavrin.Battle.Tests;

public sealed class ShippedBuffTests
{
    const int Poisoned = 60130002;
    const int GivesEnergy = (int)BEffectType.epChange, ReplacesBuffs = (int)BEffectType.replaceBuffer;

    /// <summary>The effects that give something for good, or give it to others.</summary>
    static readonly int[] gifts = [0, 1, 7, 14, 21, 30, 31, 32, 33, 34, 37, 40, 41, 44, 47, 48];

    static IEnumerable<Configs.Buff_DataItem> Rows => Configs.Buff_Data.Values;

    [Fact]
    public void Every_buff_takes_back_what_it_changed_alone_in_pairs_and_at_a_death()
    {
        BeginAtOnce();
        var battle = TestBattle.Survival();
        var holder = battle.AddPlayer("holder");
        battle.AddBot("other");
        battle.AddBot("third");
        battle.Begin();
        var plain = Modifiers(holder);

        foreach (var row in Rows)
        {
            holder.Buffer.ServerDoAddBuffer(row.BuffId);
            var changesSomething = !gifts.Contains(row.BuffType1) || !gifts.Contains(row.BuffType2);
            // The two sides must differ: a row with an effect outside gifts has to alter the
            // snapshot, and a row made of gifts has to leave it equal. Rows that replace buffs
            // pass either way, as their result depends on other buffs.
            Assert.True(changesSomething != plain.SequenceEqual(Modifiers(holder)) || row.BuffType1 == ReplacesBuffs, $"{row.BuffName} executes");
            GameWorld.RunFrames(2);
            AssertPlainWithout(row);
        }

        // Pairs each row with later ones, so three rows give (0,1), (0,2) and (1,2). The inner
        // loop removes each pair in both orders, because a leftover may depend on which buff goes
        // first.
        foreach (var (first, second) in Rows.SelectMany(static (row, index) => Rows.Skip(index + 1).Select(later => (row, later))))
        {
            foreach (var order in new[] { new[] { first, second }, [second, first] })
            {
                holder.Buffer.ServerDoAddBuffer(first.BuffId);
                holder.Buffer.ServerDoAddBuffer(second.BuffId);
                AssertPlainWithout(order);
            }
        }

        foreach (var row in Rows) holder.Buffer.ServerDoAddBuffer(row.BuffId);
        GameWorld.RunFrames(2);
        // Death has to clear the buffs without a removal call, so the whole table is put on the
        // holder first.
        holder.CharDataOwner.HPModify(-1000, 0, BattleDamageType.None, DamagePart.Body);
        GameWorld.RunFrames(5);
        Assert.Empty(holder.Buffer.bufferList);
        Assert.Empty(holder.Buffer.activeBufferList);
        Assert.Equal(plain, Modifiers(holder));

        void AssertPlainWithout(params Configs.Buff_DataItem[] rows)
        {
            foreach (var row in rows) holder.Buffer.ServerDoRemoveBuffer(row.BuffId);
            // Energy and health are reset by hand after each removal, so that no row starts from
            // what the previous one left.
            holder.CharDataOwner.EneryModify(-1000);
            holder.CharDataOwner.SetCurrentHealth(90);
            // What these gave him goes too.
            if (rows.Any(static row => row.BuffType1 is GivesEnergy or ReplacesBuffs)) holder.Buffer.ResetAllActiveBuff();
            Assert.True(plain.SequenceEqual(Modifiers(holder)), string.Join(", ", rows.Select(static row => row.BuffName)));
        }
    }

    [Fact]
    public void A_buff_that_kills_its_holder_as_it_begins_or_ticks_leaves_nothing_behind()
    {
        var battle = TestBattle.Survival();
        CharacterNetCore[] victims = [battle.AddPlayer("at once"), battle.AddPlayer("later")];
        battle.AddBot("survivor");
        battle.Begin();
        var plain = Modifiers(victims[0]);

        // With 3 health the first victim is to fall as a buff begins; with 8 the second is to last
        // until a tick. Poisoned comes last, so two other buffs are already in place for the death
        // to undo.
        foreach (var (victim, health) in victims.Zip([3, 8]))
        {
            victim.CharDataOwner.SetCurrentHealth(health);
            foreach (var id in (int[])[60121001, 60121007, Poisoned]) victim.Buffer.ServerDoAddBuffer(id);
        }
        victims[1].Buffer.ServerDoAddBuffer(60121005);
        battle.Run(seconds: 1.5);

        Assert.All(victims, victim =>
        {
            Assert.True(victim.CharDataOwner.CheckIsDie());
            Assert.Empty(victim.Buffer.bufferList);
            Assert.Equal(plain, Modifiers(victim));
        });
    }

    [Fact]
    public void Buffs_add_their_shares_with_the_sign_that_their_texts_promise()
    {
        BeginAtOnce();
        var player = TestBattle.Training().Player;
        var data = player.CharDataOwner;
        float[] Speeds() => [data.StandMoveSpeed.X, data.SquatMoveSpeed.X, data.ProneMoveSpeed.X, data.StandRunSpeed, data.SquatRunSpeed, data.ProneRunSpeed, .. WaterSpeeds(data)];
        var speeds = Speeds();
        foreach (var id in (int[])[60121001, 60130004, 60121002, 60121003, 60121004, 60121011, 60121018, 60121007])
            player.Buffer.ServerDoAddBuffer(id);

        float[] got =
        [
            data.GetWeaponReloadTimeChange(WeaponType.Assault), data.GetWeaponRecoil(WeaponType.SMG), data.GetItemUseTimeChange(BattleItemType.Drug),
            data.GetBulletDamageRate(WeaponType.Pistol), data.getSkillCDRate(), data.GetPartDamageRate(BattleItemType.Helmet),
        ];
        Assert.Equal([-0.25, -0.15, -0.25, -0.12, 0.85, -0.2], got.Select(static value => Math.Round(value, 3)));
        Assert.All(speeds.Zip(Speeds()), static speed => Assert.Equal(1.04, speed.Second / speed.First, 3));
        // Shares add up rather than multiply: without 60121001 the reload change goes from -0.25
        // to -0.1, so that buff gave -0.15 of it.
        player.Buffer.ServerDoRemoveBuffer(60121001);
        Assert.Equal(-0.1, data.GetWeaponReloadTimeChange(WeaponType.Assault), 3);
    }

    /// <summary>Whatever a buff waits for, it works as soon as he has it.</summary>
    static void BeginAtOnce()
    {
        // The keys are copied before the restart reloads the table, and the overrides come after
        // it so that they apply to the new one.
        int[] ids = [.. Configs.Buff_Data.Keys];
        // The table is read anew.
        GameWorld.Restart();
        foreach (var id in ids) Assert.True(ConfigOverrides.Add($"Buff_Data.{id}.TriggerType={(int)BEffectTriggerType.forever}"));
    }

    static float[] WaterSpeeds(CharacterDataOwner data) => [data.WaterMoveSpeed, data.WaterRunSpeed, data.SwimmingMoveSpeed, data.SwimmingRunSpeed];

    /// <summary>
    /// Values stand in a fixed order with flags as 1 or 0, so two snapshots can be compared place
    /// by place. A leftover in a property that is not read here goes unnoticed.
    /// </summary>
    static List<double> Modifiers(CharacterNetCore player)
    {
        var data = player.CharDataOwner;
        float[] values =
        [
            data.StandRunSpeed, data.SquatRunSpeed, data.ProneRunSpeed, data.StandMoveSpeed.X, data.SquatMoveSpeed.Y, data.ProneMoveSpeed.Z, .. WaterSpeeds(data),
            data.PoisonDamageReduceRate, data.hpChangePiercingRate, data.firstAddDamage, data.rescueHpRate, data.getSkillCDRate(),
            data.GetExtraBagCapacity(), data.GetExtraHealth(), data.isBaffleControl ? 1 : 0, player.CharData.IsInConcealState ? 1 : 0,
            data.checkPerspectiveType(SceneObjectType.ITEM_BOX) ? 1 : 0,
            .. Enum.GetValues<WeaponType>().SelectMany(type => new[]
            {
                data.GetWeaponPrecision(type), data.GetWeaponRecoil(type), data.GetWeaponReloadTimeChange(type), data.GetWeaponExtraClip(type),
                data.GetWeaponDamageRate(type), data.GetBulletDamageRate(type), data.checkWeaponUnuseType(type) ? 1 : 0,
            }),
            .. Enum.GetValues<BattleItemType>().SelectMany(type => new[] { data.GetItemUseTimeChange(type), data.GetPartDamageRate(type), data.GetItemUseByType(type) ? 1 : 0 }),
        ];
        // Adding and taking back a float share can leave a tiny remainder; rounding to four places
        // hides it and still shows a real leftover.
        return [.. values.Select(static value => Math.Round(value, 4))];
    }
}
