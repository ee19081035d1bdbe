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
    const float Unbreakable = -1;

    /// <summary>The <c>Usable</c> of an item that summons something, which goes when the item breaks.</summary>
    const int SummonsUsable = 5;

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
        if (weaponType == WeaponType.None || WorkOutDamage(attacker, point, part, weaponId, finalDamageRate) is not { } value) return;

        var damageType = weaponType == WeaponType.Melee ? BattleDamageType.MeleeDamage : BattleDamageType.GunDamage;
        OwnerData.TakeDamageByOther(value, damageType, causerId, weaponId, part);
        if (value > 0) _CheckSpecialDurability(value);

        EventCenter.fire(Events.BUFFER_TRIGGER_SHOOT_HIT, causerId, weaponType, NetId);
        EventCenter.fire(Events.BUFFER_TRIGGER_ON_HIT_OR_BEHIT, causerId, weaponType, NetId);
        EventCenter.fire(Events.BUFFER_TRIGGER_ON_BEHIT, causerId, weaponType, NetId);
        EventCenter.fire(Events.BUFFER_TRIGGER_ON_HURT, NetId, weaponType, causerId);
        if (!State.CheckCurSubState(ESubStateType.Invincible)) Rpc_OnHit(point, NetId, damageType);
    }

    /// <summary>Past armour, and whatever the attacker's team.</summary>
    public void TakeTrueDamage(DamageData data) => TakeAsItComes(data, data.ResultDamageVal);

    public void TakeGrenadeDamage(DamageData data) => TakeAsItComes(data, BlastThroughArmor(data.ResultDamageVal));

    /// <summary>The record's attacker is the drum.</summary>
    public void TakeOilDrumDamage(DamageData data)
    {
        var outcome = OwnerData.TakeDamage(BlastThroughArmor(data.ResultDamageVal), BattleDamageType.OilDrumDamage, 0, DamagePart.Body);
        if (outcome is HitOutcome.Nothing or HitOutcome.Killed) return;
        ShutDownCurState();
        if (BattleHelper.GetNetWorkIdentity(data.AttackerNetId) is { } drum) Target_OilDrumBomb(Core.SimulatedBy, drum.Transform.Position);
    }

    void TakeAsItComes(DamageData data, float damage)
    {
        var outcome = OwnerData.TakeDamageByOther(damage, data.DamageType, data.AttackerNetId, data.WeaponId, DamagePart.Body);
        if (outcome != HitOutcome.Nothing) Rpc_OnHit(Transform.Position, NetId, data.DamageType);
    }

    bool CanBeHurtBy(CharacterNetCore attacker)
    {
        var isTeammate = !MatchRules.IsSolo && attacker.CharData.TeamId == Data.TeamId;
        return !OwnerData.CheckIsDie() && !isTeammate && !MatchRules.IsWarmUp && !IsSparedByBot(attacker.CharData);
    }

    /// <summary>In Survival, a bot does not finish off a human.</summary>
    bool IsSparedByBot(CharacterData attacker)
    {
        if (attacker.IsRealPlayer || !Data.IsRealPlayer || !MatchRules.IsSurvival) return false;
        var level = Math.Max(1, attacker.level);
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
        var bonus = attackerData.firstAddDamage;
        if (bonus != 0) EventCenter.fire(Events.BUFFER_ON_FIRST_ATTACK_PEOPLE, attacker.NetId);

        var weaponType = ItemConfigUtils.GetWeaponType(weaponId);
        var gun = weaponType == WeaponType.Melee ? null : Configs.Weapon.GetValueOrDefault(weaponId);
        var weaponDamage = gun != null
            ? CommonTool.GetGunDamage(gun, Vector3.Distance(attacker.Transform.Position, point))
            : Configs.MeleeWeapon.GetValueOrDefault(weaponId)?.Damage ?? 0;
        if (weaponDamage == 0) return null;

        var partRate = CommonTool.GetDamageRate(weaponId, part);
        var value = baseRate * partRate * (bonus + weaponDamage);
        if (gun != null)
        {
            var piercing = gun.ArmorPenetration + DamageRules.PiercingByHealth(attackerData.hpChangePiercingRate, attackerData.hpChangeRate);
            value = Inventory.GetDamageReduction(part, value, piercing) * finalDamageRate;
        }

        var armorRate = part switch
        {
            DamagePart.Head => OwnerData.GetPartDamageRate(BattleItemType.Helmet),
            DamagePart.Body => OwnerData.GetPartDamageRate(BattleItemType.Armor),
            _ => 0,
        };
        var dealtRate = attackerData.GetWeaponDamageRate(weaponType);
        var takenRate = OwnerData.GetBulletDamageRate(weaponType);
        value *= (1 + armorRate) * (1 + dealtRate) * (1 + takenRate);
        if (AppConst.DebugModelBoo)
        {
            Rpc_TestLog($"初始：{weaponDamage}，配表系数：{partRate}，首攻加减数值：{bonus}，护具系数：{armorRate}，武器系数：{dealtRate}，子弹系数：{takenRate}，最终伤害：{value}");
        }
        return value;
    }

    /// <summary>Armour softens a blast, and does not wear by it.</summary>
    float BlastThroughArmor(float damage)
    {
        var armor = Data.GetEqpDataOrin(CharEqpItemType.Armor) is { } worn ? Item.Find<Item>(worn.NetID)?.Equip : null;
        return damage * (1 - (armor?.ReduceRate ?? 0));
    }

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
