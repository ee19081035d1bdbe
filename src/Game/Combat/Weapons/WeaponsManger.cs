using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Combat;

/// <summary>
/// The weapons of one character, on a client. It decides nothing: a <c>…_Req</c> asks the server, whose answer comes as
/// changed equipment, and the equipment nodes turn that into a <c>…_Res</c>.
/// </summary>
public sealed partial class WeaponsManger
{
    const int NoSlot = -1;

    public readonly WeaponController?[] m_WeaponSlots = new WeaponController?[Const.Weapon_Count];
    public readonly ItemParts m_ItemParts;
    /// <summary>Where what is carried unseen is parked.</summary>
    readonly Transform ItemRoot;

    /// <summary>What he has chosen for each gun, by its net id. It stays so when he moves the gun, or loses it and finds it again.</summary>
    readonly Dictionary<uint, FireMode> chosenModes = [];
    readonly CharacterActor m_Actor;
    readonly CarriedWeaponsFade fade;

    public WeaponsManger(CharacterActor actor)
    {
        m_Actor = actor;
        fade = new CarriedWeaponsFade(m_WeaponSlots);
        change = new WeaponSwitch(actor, () => InHand);
        lastHeld = new HeldWeapons(GetWeaponAtSlotIndex);
        m_ItemParts = new ItemParts(actor);
        ItemRoot = new SceneObject(nameof(ItemRoot), actor.SceneObject).Transform;
    }

    public event Action<WeaponController>? onSwitchedToWeapon;

    public event Action<WeaponController>? onAddedWeapon;

    public event Action<WeaponController>? onGetOffWeapon;

    /// <summary>With the slot that was emptied.</summary>
    public event Action<int>? onRemovedWeapon;

    /// <summary>The right hand.</summary>
    public Transform? WeaponRoot { get; private set; }

    public Transform? WeaponLeftRoot { get; private set; }

    public Transform? WeaponBackLeft { get; private set; }

    public Transform? WeaponBackRight { get; private set; }

    /// <summary>The slot in hand, or −1.</summary>
    public int activeWeaponIndex
    {
        get;
        private set
        {
            field = value;
            lastHeld.Note(value);
        }
    } = NoSlot;

    public CurWeaponType CurWeaponType => GetActiveWeapon() switch
    {
        { weaponType: WeaponType.Melee } => CurWeaponType.Melee,
        not null => CurWeaponType.Gun,
        _ => ActiveGrenade != null ? CurWeaponType.Grenade : CurWeaponType.Riot,
    };

    public int allWeaponCount => Const.Weapon_Count - m_WeaponSlots.AsSpan().Count((WeaponController?)null);

    public int mainWeaponCount => CountOf(WeaponPos.Main);

    SyncComp Sync => m_Actor.Core.SyncNetComp;

    /// <summary>The control rig, where this client steers the character.</summary>
    CharaController? Rig => m_Actor.playerController.IsAlive() ? m_Actor.playerController : null;

    public void Init()
    {
        activeWeaponIndex = NoSlot;
        UpdateAvatar();
    }

    /// <summary>Looks the bones up again after the body was rebuilt, and moves what hung on the old ones.</summary>
    public void UpdateAvatar()
    {
        var bones = m_Actor.CharBone;
        var oldHand = WeaponRoot;
        WeaponRoot = bones.GetBone(CharacterBonePartType.RightHand);
        WeaponLeftRoot = bones.GetBone(CharacterBonePartType.LeftHand);
        WeaponBackLeft = bones.GetBone(CharacterBonePartType.LeftWeaponDummy);
        WeaponBackRight = bones.GetBone(CharacterBonePartType.RightWeaponDummy);
        if (WeaponRoot == oldHand) return;

        foreach (var weapon in m_WeaponSlots)
            if (weapon is { IsBeforeEye: false }) RefreshWeapon(weapon);
        ActiveGrenade?.Equip(WeaponRoot);
        if (curGrenade == null) return;
        DestroyTrack();
        PrepareTrack();
    }

    public void Dispose()
    {
        SetAlpha(1);
        ForgetSwitch();
        StopReadyRoutine();
        DestroyTrack();
        Array.Clear(m_WeaponSlots);
        activeWeaponIndex = NoSlot;
        m_ItemParts.Dispose();
        RecycleBow();
        CommonExtension.Destroy(shellVFX);
    }

    public WeaponController? GetWeaponAtSlotIndex(int index) => index >= 0 && index < m_WeaponSlots.Length ? m_WeaponSlots[index] : null;

    public WeaponController? GetActiveWeapon() => GetWeaponAtSlotIndex(activeWeaponIndex);

    public WeaponController? GetWeaponByNetId(uint netId) => Array.Find(m_WeaponSlots, weapon => weapon?.NetId == netId);

    public WeaponController? GetWeaponBySyncType(CharEqpItemType type) => Array.Find(m_WeaponSlots, weapon => weapon?.EqpItemType == type);

    public WeaponController? GetMeleeWeapon() => Array.Find(m_WeaponSlots, static weapon => weapon?.weaponType == WeaponType.Melee);

    bool HaveBowWeapon() => Array.Exists(m_WeaponSlots, static weapon => weapon?.IsBowSpecialType() == true);

    public bool CurrentCanAim() => GetActiveWeapon()?.IsNoAimWeaponType() == false;

    /// <summary>The scope on the weapon in hand: the fitted one, else the built-in one.</summary>
    public ScopeType GetCurWeaponScope()
    {
        var scopeId = m_ItemParts.GetCurWeaponSlot(WeaponPartType.Scope)?.ConfigId
            ?? GetActiveWeapon()?.DefaultParts?.GetDefaultSlot(WeaponPartType.Scope);
        return ItemConfigUtils.GetScopeType(scopeId ?? 0);
    }

    /// <summary>He carries a weapon of the same make, whatever its skin, and can still use it.</summary>
    public bool HasTwinOf(int weaponId) => Array.Exists(m_WeaponSlots, held => held?.OriginId == BattleHelper.GetOriginWeapon(weaponId) && !IsSpent(held));

    /// <summary>A gun that stays empty: an arena has no more rounds for its best ones.</summary>
    public bool IsSpent(WeaponController gun) =>
        MatchRules.IsTeamBattle && gun.IsGun && !gun.HasAmmo() && m_Actor.Core.ItemNetComp.GetAmmo(gun.ConfigId) == 0;

    /// <summary>There is room for two main weapons, a pistol and a melee weapon.</summary>
    public bool CanAddWeapon(WeaponController weapon) => weapon.weaponPos switch
    {
        WeaponPos.Main => mainWeaponCount < 2,
        WeaponPos.Assist or WeaponPos.Melee => CountOf(weapon.weaponPos) < 1,
        _ => true,
    };

    public bool AddWeapon(WeaponController weapon)
    {
        if (!CanAddWeapon(weapon)) return false;
        m_WeaponSlots[weapon.WeaponIndex] = weapon;
        if (chosenModes.TryGetValue(weapon.NetId, out var mode)) weapon.SetCurFireMode(mode);
        RefreshWeapon(weapon);
        // The model of a scope may have arrived before that of its gun.
        m_ItemParts.GetWeaponSlot(WeaponPartType.Scope, weapon.NetId)?.Equip(weapon);
        OnHandsChanged();
        onAddedWeapon?.Invoke(weapon);
        return true;
    }

    public void ChooseFireMode(WeaponController weapon, FireMode mode)
    {
        weapon.SetCurFireMode(mode);
        chosenModes[weapon.NetId] = mode;
    }

    public void RemoveWeapon(WeaponController weapon)
    {
        m_ItemParts.RemoveAllWeaponPart(weapon.NetId);
        // A weapon whose model never came was never added, and its slot may hold another.
        var slot = Array.IndexOf(m_WeaponSlots, weapon);
        if (slot < 0) return;
        if (weapon.IsBowSpecialType()) RecycleBow();
        EmptyHandOf(weapon);
        m_WeaponSlots[slot] = null;
        OnHandsChanged();
        onRemovedWeapon?.Invoke(slot);
    }

    public void RemoveWeapon(uint netId)
    {
        if (GetWeaponByNetId(netId) is { } weapon) RemoveWeapon(weapon);
    }

    /// <summary>Fits a part. Its gun's model may come later.</summary>
    public void AddWeaponSlot(SlotController part)
    {
        var gunSlot = BattleHelper.GetWeaponSyncType(part.EqpItemType);
        if (m_Actor.Core.CharData.GetEqpDataOrin(gunSlot) is not { } gunRecord) return;
        m_ItemParts.AddPart(part, gunRecord.NetID);
        var gun = GetWeaponBySyncType(gunSlot);
        part.Equip(gun);
        if (part.PartType == WeaponPartType.Scope && gun == GetActiveWeapon()) AimAnew();
    }

    /// <summary>Fits a part in the place of the one of its kind.</summary>
    public void SwitchWeaponSlot(SlotController part)
    {
        var gunSlot = BattleHelper.GetWeaponSyncType(part.EqpItemType);
        if (m_Actor.Core.CharData.GetEqpDataOrin(gunSlot) is { } gunRecord) m_ItemParts.RemovePart(gunRecord.NetID, part.PartType);
        AddWeaponSlot(part);
    }

    public void RemoveWeaponSlot(uint itemNetId)
    {
        var isScopeInUse = m_ItemParts.GetCurWeaponSlot(WeaponPartType.Scope)?.NetId == itemNetId;
        m_ItemParts.RemovePart(itemNetId);
        if (isScopeInUse) AimAnew();
    }

    public void AddEquipment(EquipController equipment) => m_ItemParts.AddEquip(equipment);

    public void RemoveEquipment(EquipmentType type) => m_ItemParts.RemoveEquipment(type);

    /// <summary>Takes the rounds of each gun from its record, for a player who is watched from now on.</summary>
    public void SyncWeaponsController()
    {
        foreach (var weapon in m_WeaponSlots)
        {
            if (weapon is not { IsGun: true }) continue;
            if (m_Actor.Core.CharData.GetEqpData<CharEqpItemGun>(weapon.EqpItemType) is { } record) weapon.InitAmmo(record.Bullet);
        }
        EventCenter.fire(Events.REFRESH_AMMO);
    }

    /// <summary>The sights have changed, maybe under the player's eye.</summary>
    void AimAnew()
    {
        if (m_Actor.IsAim && GetActiveWeapon() is { } gun) Rig?.SetIsAim(true, gun);
    }

    /// <summary>Does nothing when the hand holds another by now: the answer for the next weapon may come first.</summary>
    void EmptyHandOf(WeaponController weapon)
    {
        if (weapon != GetActiveWeapon()) return;
        // With his sights down already, he wants to aim with what comes next.
        if (m_Actor.IsAim) m_Actor.LeaveAim();
        activeWeaponIndex = NoSlot;
    }

    int CountOf(WeaponPos kind)
    {
        var count = 0;
        foreach (var weapon in m_WeaponSlots)
        {
            if (weapon?.weaponPos == kind) count++;
        }
        return count;
    }
}
