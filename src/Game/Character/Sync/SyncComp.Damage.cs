/*
 * Turns a hit on this character into lost health, and tells buffs and clients about it.
 * TakeDamage(DamageData) sorts hits by type: bullets and blows must pass CanBeHurtBy and get their
 * value from WorkOutDamage, while blasts and true damage skip both and go to OwnerData with at
 * most a discount for armour. The HitOutcome that OwnerData returns decides what follows. Only
 * bullets and blows use up the item in the Special slot.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Items;

namespace Tavrin.Character;

// On the victim's component: how much health a hit takes.
public sealed partial class SyncComp
{
    /// <summary>
    /// A Durability of exactly this value exempts the Special item from wear.
    /// </summary>
    const float Unbreakable = -1;

    /// <summary>The <c>Usable</c> of an item that summons something, which goes when the item breaks.</summary>
    const int SummonsUsable = 5;

    /// <summary>
    /// A damage type without a case here takes no health. Part and DamageRate count only for melee
    /// and guns; the rest hit the body.
    /// </summary>
    public void TakeDamage(DamageData data)
    {
        switch (data.DamageType)
        {
            case BattleDamageType.MeleeDamage or BattleDamageType.GunDamage:
                TakeDamage(data.HitInfo.Point, data.Part, data.AttackerNetId, data.WeaponId, data.DamageRate);
                break;
            case BattleDamageType.GrenadeDamege or BattleDamageType.GrenadeWeaponDamege:
                TakeGrenadeDamage(data);
                break;
            case BattleDamageType.TrueDamage:
                TakeTrueDamage(data);
                break;
            case BattleDamageType.OilDrumDamage:
                TakeOilDrumDamage(data);
                break;
        }
    }

    /// <summary>Server: another character's bullet or blow. <paramref name="finalDamageRate"/> is what a pierced wall has left of a bullet.</summary>
    public void TakeDamage(Vector3 point, DamagePart part, uint causerId, int weaponId, float finalDamageRate)
    {
        if (CharacterManager.GetCharacterServer(causerId) is not { } attacker || !CanBeHurtBy(attacker)) return;
        var weaponType = ItemConfigUtils.GetWeaponType(weaponId);
        // WorkOutDamage comes last because it already wears the armour: a hit that is refused must
        // not get that far.
        if (weaponType == WeaponType.None || WorkOutDamage(attacker, point, part, weaponId, finalDamageRate) is not { } value) return;

        var damageType = weaponType == WeaponType.Melee ? BattleDamageType.MeleeDamage : BattleDamageType.GunDamage;
        var outcome = OwnerData.TakeDamageByOther(value, damageType, causerId, weaponId, part);
        if (outcome != HitOutcome.Nothing) _CheckSpecialDurability(value);
        TellBuffs(causerId, weaponType);
        if (!State.CheckCurSubState(ESubStateType.Invincible)) Rpc_OnHit(point, NetId, damageType);
    }

    /// <summary>Past armour, and whatever the attacker's team.</summary>
    public void TakeTrueDamage(DamageData data) => TakeAsItComes(data, data.ResultDamageVal);

    public void TakeGrenadeDamage(DamageData data) => TakeAsItComes(data, BlastThroughArmor(data.ResultDamageVal));

    public void TakeOilDrumDamage(DamageData data)
    {
        var outcome = OwnerData.TakeDamageByOther(BlastThroughArmor(data.ResultDamageVal), data.DamageType, data.AttackerNetId, weaponId: 0, DamagePart.Body);
        // Only a victim who was hurt and still lives has his current state shut down and his
        // client told of the bomb.
        if (outcome is HitOutcome.Nothing or HitOutcome.Killed) return;
        ShutDownCurState();
        Target_OilDrumBomb(Core.SimulatedBy, data.HitInfo.Point);
    }

    /// <summary>
    /// Team and warm-up are not checked here, unlike in CanBeHurtBy; the team matters only for
    /// whether buffs hear of the hit.
    /// </summary>
    void TakeAsItComes(DamageData data, float damage)
    {
        var outcome = OwnerData.TakeDamageByOther(damage, data.DamageType, data.AttackerNetId, data.WeaponId, DamagePart.Body);
        if (outcome == HitOutcome.Nothing) return;
        Rpc_OnHit(Transform.Position, NetId, data.DamageType);
        // A blast is a hit as much as a bullet, also that of a hand grenade, which is of no class. It reaches its own team too.
        var isEnemys = CharacterManager.GetCharacterServer(data.AttackerNetId) is { } attacker && attacker != Core && !IsTeammate(attacker);
        if (isEnemys) TellBuffs(data.AttackerNetId, ItemConfigUtils.GetWeaponType(data.WeaponId));
    }

    /// <summary>
    /// The first three events lead with the causer and end with the victim; the last has them the
    /// other way round.
    /// </summary>
    void TellBuffs(uint causerId, WeaponType weapon)
    {
        EventCenter.fire(Events.BUFFER_TRIGGER_SHOOT_HIT, causerId, weapon, NetId);
        EventCenter.fire(Events.BUFFER_TRIGGER_ON_HIT_OR_BEHIT, causerId, weapon, NetId);
        EventCenter.fire(Events.BUFFER_TRIGGER_ON_BEHIT, causerId, weapon, NetId);
        EventCenter.fire(Events.BUFFER_TRIGGER_ON_HURT, NetId, weapon, causerId);
    }

    /// <summary>
    /// In solo an equal TeamId means nothing. Otherwise he is his own teammate too, so CanBeHurtBy
    /// refuses his own bullets.
    /// </summary>
    bool IsTeammate(CharacterNetCore other) => !MatchRules.IsSolo && other.CharData.TeamId == Data.TeamId;

    bool CanBeHurtBy(CharacterNetCore attacker) =>
        !OwnerData.CheckIsDie() && !IsTeammate(attacker) && !MatchRules.IsWarmUp && !IsSparedByBot(attacker.CharData);

    /// <summary>In Survival, a bot takes no human below the health that its table spares, if it spares any.</summary>
    bool IsSparedByBot(CharacterData attacker)
    {
        if (attacker.IsRealPlayer || !Data.IsRealPlayer || !MatchRules.IsSurvival) return false;
        // A level below 1 reads row 1, and a bot without a row spares nobody.
        var level = Math.Max(1, attacker.level);
        // Looks at the health before the hit: with a HitThreshold of 30, a victim at 30 is spared,
        // while at 31 the hit counts in full, whatever it leaves him.
        if (!Configs.AIConfig.TryGetValue(level, out var bot) || Data.currentHealth > bot.HitThreshold) return false;
        Log.log($"{level}级AI", $"目标血量过低伤害无效,生命值下限:{bot.HitThreshold}", $",当前玩家血量：{Data.currentHealth}");
        return true;
    }

    /// <summary>Null for a hit that does nothing at all. Wears the armour that it goes through.</summary>
    float? WorkOutDamage(CharacterNetCore attacker, Vector3 point, DamagePart part, int weaponId, float finalDamageRate)
    {
        var baseRate = CommonTool.GetBaseDamageRate(attacker.Actor, Core.Actor);
        if (baseRate <= float.Epsilon) return null;
        var attackerData = attacker.CharDataOwner;
        var weaponType = ItemConfigUtils.GetWeaponType(weaponId);
        // Null for melee, and for an id without a row in Weapon. Distance, piercing and
        // finalDamageRate count only with a gun.
        var gun = weaponType == WeaponType.Melee ? null : Configs.Weapon.GetValueOrDefault(weaponId);
        var weaponDamage = gun != null
            ? CommonTool.GetGunDamage(gun, Vector3.Distance(attacker.Transform.Position, point))
            : Configs.MeleeWeapon.GetValueOrDefault(weaponId)?.Damage ?? 0;
        if (weaponDamage == 0) return null;

        var partRate = CommonTool.GetDamageRate(weaponId, part);
        var dealt = attackerData.WithOwnBonus(weaponDamage, weaponType);
        var value = baseRate * partRate * dealt;
        if (gun != null)
        {
            // With 2 per tenth and a health share of 0.75, seven full tenths add 14 to the gun's
            // own penetration.
            var piercing = gun.ArmorPenetration + DamageRules.PiercingByHealth(attackerData.hpChangePiercingRate, attackerData.hpChangeRate);
            // Armour wears with its wearer: where nobody can be hurt, it stays whole.
            if (!OwnerData.RefusesHealthChange(BattleDamageType.GunDamage)) value = Inventory.GetDamageReduction(part, value, piercing);
            // Comes after the armour, so GetDamageReduction has worked with the value before the
            // wall's loss.
            value *= finalDamageRate;
        }

        var armorRate = part switch
        {
            DamagePart.Head => OwnerData.GetPartDamageRate(BattleItemType.Helmet),
            DamagePart.Body => OwnerData.GetPartDamageRate(BattleItemType.Armor),
            _ => 0,
        };
        var takenRate = OwnerData.GetBulletDamageRate(weaponType);
        // The two factors multiply: 50 with rates of 0.1 and 0.2 becomes 50 × 1.1 × 1.2 = 66.
        // Limbs have no armour rate.
        value *= (1 + armorRate) * (1 + takenRate);
        if (AppConst.DebugModelBoo)
        {
            Rpc_TestLog($"初始：{weaponDamage}，配表系数：{partRate}，攻击者加成后：{dealt}，护具系数：{armorRate}，子弹系数：{takenRate}，最终伤害：{value}");
        }
        return value;
    }

    /// <summary>Armour softens a blast, and does not wear by it.</summary>
    float BlastThroughArmor(float damage)
    {
        // A ReduceRate of 0.3 turns 100 into 70; with no armour found, the blast counts in full.
        var armor = Data.GetEqpDataOrin(CharEqpItemType.Armor) is { } worn ? Item.Find<Item>(worn.NetID)?.Equip : null;
        return damage * (1 - (armor?.ReduceRate ?? 0));
    }

    /// <summary>
    /// Charges the worked-out damage to the Special item. From 40, a hit of 15 leaves 25, which is
    /// synced; a hit of 40 leaves 0 and breaks it.
    /// </summary>
    void _CheckSpecialDurability(float value)
    {
        if (Data.GetEqpData<CharEqpItemArmor>(CharEqpItemType.Special) is not { Durability: not Unbreakable } special) return;
        special.Durability -= value;
        if (special.Durability > 0)
        {
            Data.SyncEqpData(CharEqpItemType.Special);
            return;
        }
        BattleHelper.DestoryNetworkIdentity(special.NetID);
        Inventory.OnEquipmentBroke(CharEqpItemType.Special);
        if (Configs.Battle_Bag.GetValueOrDefault(special.ItemID)?.Usable == SummonsUsable) EventCenter.fire(Events.SERVER_SUMMON_DESTROY_ITEM, NetId);
    }
}
