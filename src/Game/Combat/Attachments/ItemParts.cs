using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Items;

namespace Tavrin.Combat;

/// <summary>
/// The parts on a character's guns and what he wears, on a client. The rates tell how the parts of the gun in hand,
/// built-in ones too, change its handling: 1 is no change.
/// </summary>
public sealed class ItemParts(CharacterActor m_Agent)
{
    /// <summary>By the net id of the gun.</summary>
    readonly Dictionary<uint, Dictionary<WeaponPartType, SlotController>> m_AllWeaponPartsDic = [];
    readonly Dictionary<EquipmentType, EquipController> m_EquipPartsDic = [];

    public float ScopeTimeRate => Rate(BuiltIn?.ScopeTime, static part => part.DeEnableScopeDur);

    public float GunYawRate => Rate(BuiltIn?.GunYaw, static part => part.DeRecoilRateYaw);

    public float GunPitchRate => Rate(BuiltIn?.GunPitch, static part => part.DeRecoilRatePitch);

    public float RecoilRecoverRate => Rate(BuiltIn?.RecoilRecover, static part => part.AddShoteFireDecRate);

    public float AccBaseRate => Rate(BuiltIn?.AccBase, static part => part.DeAccRange_Base);

    public float FireRate => Rate(BuiltIn?.FireRate, static part => part.DeFireRate);

    public float ShotFireDecRate => Rate(BuiltIn?.ShotFireDec, static part => part.DeShotFireDecRate);

    public float DeAccRate => Rate(BuiltIn?.DeAcc, static part => part.DeAccDec);

    public float ReloadRate => Rate(BuiltIn?.ReloadTime, static part => part.DeReloadTime);

    /// <summary>More range, in metres.</summary>
    public float GunPosIncrement => Sum(BuiltIn?.GunPosIncrement, static part => part.AddWeaponPos);

    public float Magnification => GetCurWeaponSlot(WeaponPartType.Scope)?.SlotProperty?.Magnification ?? BuiltIn?.Magnification ?? 1;

    WeaponController? WeaponInHand => m_Agent.m_WeaponsManger?.GetActiveWeapon();

    WeaponDefaultParts? BuiltIn => WeaponInHand?.DefaultParts;

    bool IsOwnCharacter => m_Agent.IsLocalPlayer && m_Agent.IsRealPlayer;

    /// <summary>The seconds that the gun in hand needs to bring its sights up.</summary>
    public float GetCurScopeTime() => WeaponInHand?.ScopeTime * ScopeTimeRate ?? 1;

    /// <summary>The rounds that a gun's magazine adds, built-in or fitted.</summary>
    public int GetAdditiveMagazine(WeaponController weapon)
    {
        if (weapon.DefaultParts is { } builtIn && builtIn.GetDefaultSlot(WeaponPartType.Magazine) != 0) return builtIn.GetAdditiveMagazine(weapon);
        return GetWeaponSlot(WeaponPartType.Magazine, weapon.NetId)?.BagItem is { } magazine ? weapon.ExtraRounds(magazine.Quality) : 0;
    }

    public Dictionary<WeaponPartType, SlotController>? GetWeaponPartsDic(uint weaponNetId) => m_AllWeaponPartsDic.GetValueOrDefault(weaponNetId);

    public SlotController? GetWeaponSlot(WeaponPartType type, uint weaponNetId) => GetWeaponPartsDic(weaponNetId)?.GetValueOrDefault(type);

    /// <summary>The part of a kind on the weapon in hand, if there is one.</summary>
    public SlotController? GetCurWeaponSlot(WeaponPartType type) => WeaponInHand is { } weapon ? GetWeaponSlot(type, weapon.NetId) : null;

    /// <summary>Fits a part, in the place of one of its kind.</summary>
    public void AddPart(SlotController part, uint weaponNetId)
    {
        if (!m_AllWeaponPartsDic.TryGetValue(weaponNetId, out var parts)) m_AllWeaponPartsDic[weaponNetId] = parts = [];
        parts[part.PartType] = part;
        if (part.PartType == WeaponPartType.Scope) CountInBag(part, 1);
        else if (part.PartType == WeaponPartType.Magazine) m_Agent.Core.TellPlayer(Events.MSG_ACTION_RELOADBTN_REFRESH);
    }

    public void RemovePart(uint weaponNetId, WeaponPartType type)
    {
        if (GetWeaponPartsDic(weaponNetId) is not { } parts || !parts.Remove(type, out var part)) return;
        if (type == WeaponPartType.Magazine && IsOwnCharacter) m_Agent.Core.ItemNetComp.Cmd_MagazineOff(weaponNetId);
        if (type != WeaponPartType.Scope) return;
        CountInBag(part, -1);
        m_Agent.m_WeaponsManger?.GetWeaponByNetId(weaponNetId)?.SetSeparateVisible(true);
    }

    public void RemovePart(uint partNetId)
    {
        foreach (var (weaponNetId, parts) in m_AllWeaponPartsDic)
        {
            if (parts.Values.FirstOrDefault(part => part.NetId == partNetId) is not { } found) continue;
            RemovePart(weaponNetId, found.PartType);
            return;
        }
    }

    public void RemoveAllWeaponPart(uint weaponNetId)
    {
        if (GetWeaponSlot(WeaponPartType.Scope, weaponNetId) is { } scope) CountInBag(scope, -1);
        m_AllWeaponPartsDic.Remove(weaponNetId);
    }

    public void AddEquip(EquipController equipment) => m_EquipPartsDic[equipment.PartType] = equipment;

    public EquipController? GetEquipment(EquipmentType type) => m_EquipPartsDic.GetValueOrDefault(type);

    public void RemoveEquipment(EquipmentType type) => m_EquipPartsDic.Remove(type);

    public void Dispose()
    {
        m_AllWeaponPartsDic.Clear();
        m_EquipPartsDic.Clear();
    }

    /// <summary>A fitted scope still counts as carried, so that no second one is picked up by itself.</summary>
    void CountInBag(SlotController scope, int change)
    {
        if (IsOwnCharacter) BagModel.Instance.PickupItem(scope.ConfigId, change);
    }

    float Rate(float? builtInPercent, Func<Configs.Slot_PropertiesItem, float> column) => (100 + Sum(builtInPercent, column)) / 100;

    float Sum(float? builtIn, Func<Configs.Slot_PropertiesItem, float> column)
    {
        var sum = builtIn ?? 0;
        if (WeaponInHand is not { } weapon || GetWeaponPartsDic(weapon.NetId) is not { } parts) return sum;
        foreach (var part in parts.Values)
        {
            if (part.SlotProperty is { } properties) sum += column(properties);
        }
        return sum;
    }
}
