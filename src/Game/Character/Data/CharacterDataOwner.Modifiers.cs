using Tavrin.App;
using Tavrin.Buffs;
using Tavrin.Config;
using Tavrin.Network;

namespace Tavrin.Character;

// What buffs change. Each adds its amount when it takes effect, and the opposite when it ends.
public sealed partial class CharacterDataOwner
{
    readonly Dictionary<WeaponType, float> weaponDatageRateDict = [];
    readonly Dictionary<WeaponType, float> bulletDataDamageRateDict = [];
    readonly Dictionary<BattleItemType, float> partDamageRateDict = [];

    public float PoisonDamageReduceRate { get; private set; }

    /// <summary>Armour piercing for each tenth of his health that he has.</summary>
    public float hpChangePiercingRate { get; private set; }

    /// <summary>Damage on top of his first attack.</summary>
    public float firstAddDamage { get; private set; }
    public float rescueHpRate { get; private set; }

    public float GetWeaponPrecision(WeaponType type) => weaponPrecisionDict.GetValueOrDefault(type);

    public float GetWeaponRecoil(WeaponType type) => weaponRecoilDict.GetValueOrDefault(type);

    public float GetWeaponReloadTimeChange(WeaponType type) => weaponReloadTimeDict.GetValueOrDefault(type);

    public float GetItemUseTimeChange(BattleItemType type) => itemUseTimeDic.GetValueOrDefault(type);

    public int GetWeaponExtraClip(WeaponType type) => weaponExtraClipDict.GetValueOrDefault(type);

    /// <summary>Server: how much more he deals with a class of weapons.</summary>
    public float GetWeaponDamageRate(WeaponType type) => weaponDatageRateDict.GetValueOrDefault(type);

    /// <summary>Server: a weapon's damage with all that his buffs add to it, whatever he strikes. That of a first blow is spent by it.</summary>
    public float WithOwnBonus(float weaponDamage, WeaponType type)
    {
        var bonus = firstAddDamage;
        if (bonus != 0) EventCenter.fire(Events.BUFFER_ON_FIRST_ATTACK_PEOPLE, NetId);
        return (weaponDamage + bonus) * (1 + GetWeaponDamageRate(type));
    }

    /// <summary>Server: how much more he takes from a class of weapons.</summary>
    public float GetBulletDamageRate(WeaponType type) => bulletDataDamageRateDict.GetValueOrDefault(type);

    /// <summary>Server: how much more he takes under the helmet or the armour.</summary>
    public float GetPartDamageRate(BattleItemType type) => partDamageRateDict.GetValueOrDefault(type);

    public int GetExtraBagCapacity() => ExtraBagCapacity;

    public int GetExtraHealth() => extraHealth;

    public float getSkillCDRate() => skillCDRate;

    /// <summary>He may not use this class of weapons.</summary>
    public bool checkWeaponUnuseType(WeaponType type) => weaponUnuseList.Contains(type);

    /// <summary>He may use this kind of item.</summary>
    public bool GetItemUseByType(BattleItemType type) => !itemUseBoolList.Contains(type);

    /// <summary>He sees this kind of object through walls.</summary>
    public bool checkPerspectiveType(SceneObjectType type) => perspectiveTypeDic.ContainsKey(type);

    public void ChangeWeaponPrecision(WeaponType type, float amount) => weaponPrecisionDict[type] = GetWeaponPrecision(type) + amount;

    public void ChangeWeaponRecoil(WeaponType type, float amount) => weaponRecoilDict[type] = GetWeaponRecoil(type) + amount;

    public void ChangeWeaponReloadTime(WeaponType type, float amount) => weaponReloadTimeDict[type] = GetWeaponReloadTimeChange(type) + amount;

    public void ChangeItemUseTime(BattleItemType type, float amount) => itemUseTimeDic[type] = GetItemUseTimeChange(type) + amount;

    public void ChangeWeaponExtraClip(WeaponType type, int amount) => weaponExtraClipDict[type] = GetWeaponExtraClip(type) + amount;

    public void ChangeWeaponDamageRate(WeaponType type, float amount) => weaponDatageRateDict[type] = GetWeaponDamageRate(type) + amount;

    public void ChangePartDamageRate(BattleItemType type, float amount) => partDamageRateDict[type] = GetPartDamageRate(type) + amount;

    public void ChangeBulletDamageRate(WeaponType type, float amount)
    {
        Rpc_LogChangeBulletDamageRate(type, amount);
        bulletDataDamageRateDict[type] = GetBulletDamageRate(type) + amount;
    }

    public void ChangePosionDamageRate(float amount) => PoisonDamageReduceRate += amount;

    public void ChangePiercingValue(float amount) => hpChangePiercingRate += amount;

    public void ChangeFirstAddDamage(float amount) => firstAddDamage += amount;

    public void ChangeRescueHpRate(float amount) => rescueHpRate += amount;

    public void changeSkillCDRate(float amount) => skillCDRate += amount;

    public void ChangeExtraBagCapacity(int amount) => ExtraBagCapacity += amount;

    /// <summary>Forbids a kind of item, or allows it again.</summary>
    public void ChangeItemUseList(BattleItemType type, bool add) => SetListed(itemUseBoolList, type, add);

    /// <summary>Forbids a class of weapons, or allows it again.</summary>
    public void changeWeaponUnuseTypeList(WeaponType type, bool add) => SetListed(weaponUnuseList, type, add);

    /// <summary>A kind that he already sees through walls keeps its distance.</summary>
    public void changePerspectiveTypeList(SceneObjectType type, int distance, bool add)
    {
        if (!add) perspectiveTypeDic.Remove(type);
        else if (!checkPerspectiveType(type)) perspectiveTypeDic.Add(type, distance);
    }

    static void SetListed<T>(SyncedList<T> list, T value, bool listed)
    {
        if (!listed) list.Remove(value);
        else if (!list.Contains(value)) list.Add(value);
    }
}
