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

    public float ScopeTimeRate => Rate(static part => part.DeEnableScopeDur);

    public float GunYawRate => Rate(static part => part.DeRecoilRateYaw);

    public float GunPitchRate => Rate(static part => part.DeRecoilRatePitch);

    public float RecoilRecoverRate => Rate(static part => part.AddShoteFireDecRate);

    public float AccBaseRate => Rate(static part => part.DeAccRange_Base);

    public float FireRate => Rate(static part => part.DeFireRate);

    public float ShotFireDecRate => Rate(static part => part.DeShotFireDecRate);

    public float DeAccRate => Rate(static part => part.DeAccDec);

    public float ReloadRate => Rate(static part => part.DeReloadTime);

    /// <summary>More range, in metres.</summary>
    public float GunPosIncrement => WeaponInHand is { } gun ? FittedParts.Sum(m_Agent.Core.CharData, gun, static part => part.AddWeaponPos) : 0;

    public float Magnification => GetCurWeaponSlot(WeaponPartType.Scope)?.SlotProperty?.Magnification ?? WeaponInHand?.DefaultParts?.Magnification ?? 1;

    WeaponController? WeaponInHand => m_Agent.m_WeaponsManger?.GetActiveWeapon();

    bool IsOwnCharacter => m_Agent.IsLocalPlayer && m_Agent.IsRealPlayer;

    /// <summary>The seconds that the gun in hand needs to bring its sights up.</summary>
    public float GetCurScopeTime() => WeaponInHand?.Row.EnableScopeDur * ScopeTimeRate ?? 1;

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

    float Rate(Func<Configs.Slot_PropertiesItem, float> column) => WeaponInHand is { } gun ? FittedParts.Rate(m_Agent.Core.CharData, gun, column) : 1;
}
