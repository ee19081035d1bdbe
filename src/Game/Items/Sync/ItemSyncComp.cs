using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Network;

namespace Tavrin.Items;

/// <summary>
/// All that a player carries. The server takes, moves and drops it here, by changing the bag list of
/// <see cref="CharacterDataOwner"/> and the equipment of <see cref="CharacterData"/>; clients show those changes.
/// </summary>
public sealed partial class ItemSyncComp : CharacterNetCompoentBase
{
    /// <summary>The index of the weapon in hand while there is none.</summary>
    public const int NoWeapon = -1;

    /// <summary>Config ids that the player dropped lately, the oldest first. They are not picked up automatically.</summary>
    public readonly SyncedList<int> ThrewItemList = new();

    /// <summary>Server: the weapons, each at the <c>WeaponIndex</c> of its record.</summary>
    readonly WeaponController?[] m_Weapons = new WeaponController?[Const.Weapon_Count];

    /// <summary>Server: for each item, up to how many of it the player wants picked up.</summary>
    public readonly Dictionary<int, int> m_ItemPickSetting = [];

    /// <summary>Server: the grenade that is being thrown.</summary>
    public ItemGrenade? m_CurGrenade;

    /// <summary>Server: a weapon part that a better one replaces is dropped instead of kept.</summary>
    public bool m_AutoAbandon;

    /// <summary>Server: what he gets back as soon as he has a hand free.</summary>
    (int Weapon, uint Grenade)? owed;

    IRemainAmmoHandler? remainAmmoHandler;

    public ItemSyncComp() => Held = new(GetWeaponByIndex);

    /// <summary>Server: what he has held, by the indices of the weapons.</summary>
    public HeldWeapons Held { get; }

    /// <summary>Server: the index of the weapon in hand.</summary>
    public int m_NetCurWeapon
    {
        get;
        set
        {
            field = value;
            Held.Note(value);
        }
    } = NoWeapon;

    /// <summary>Server: with it the grenade that he holds instead, or 0.</summary>
    public (int Weapon, uint Grenade) LastInHand => (Held.Last, Worn(CharEqpItemType.Grenade)?.NetID ?? 0);

    /// <summary>Server: what is in the hands.</summary>
    public CurWeaponType CurWeaponType => GetActiveWeapon() switch
    {
        { weaponType: WeaponType.Melee } => CurWeaponType.Melee,
        not null => CurWeaponType.Gun,
        _ => Worn(CharEqpItemType.Grenade) != null ? CurWeaponType.Grenade : CurWeaponType.Riot,
    };

    CharacterData Data => Core.CharData;

    CharacterDataOwner OwnerData => Core.CharDataOwner;

    SyncedList<CharItemBase> Bag => OwnerData.bagItemData;

    public override void onServerInit()
    {
        base.onServerInit();
        remainAmmoHandler = Get<IRemainAmmoHandler>();
    }

    public override void onServerClear()
    {
        base.onServerClear();
        if (ThrewItemList.Count > 0) TimerManager.instance.ClearTimer(UndoAutoClosePickup);
        ThrewItemList.Clear();
        m_ItemPickSetting.Clear();
    }

    public WeaponController? GetActiveWeapon() => GetWeaponByIndex(m_NetCurWeapon);

    public WeaponController? GetWeaponByIndex(int index) => index >= 0 && index < m_Weapons.Length ? m_Weapons[index] : null;

    public WeaponController? GetWeapon(uint itemNetId) => GetWeaponByIndex(IndexOfWeapon(itemNetId));

    /// <summary>The weapon in a back holster.</summary>
    public WeaponController? GetWeapon(BagNoWeaponType pos)
    {
        foreach (var weapon in m_Weapons)
            if (weapon?.MainWeaponPos == pos) return weapon;
        return null;
    }

    /// <summary>
    /// Whether a part on the weapon in hand lets shots through walls, and the percents of damage and range that they keep behind one.
    /// The materials are <see cref="PenetrationRules"/>' business.
    /// </summary>
    public bool CanPenetrate([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out int[]? result)
    {
        result = null;
        if (GetActiveWeapon() is not { } weapon) return false;
        for (var type = WeaponPartType.Muzzle; type < WeaponPartType.Count; type++)
        {
            if (PartOn(weapon, type) is not { } part) continue;
            if (Configs.Slot_Properties.GetValueOrDefault(part.ItemID) is not { Throughwall.Length: > 0 } row) continue;
            result = row.Throughwall;
            return true;
        }
        return false;
    }

    /// <summary>Puts away what is in the hands.</summary>
    public void GetOffAllWeapon()
    {
        if (ServerOff()) return;
        if (GetActiveWeapon() != null) Core.SyncNetComp.SwitchWeapon(m_NetCurWeapon);
        else Data.RemoveEqpData(CharEqpItemType.Grenade);
    }

    /// <summary>A skill, or a client that is gone, has taken it out of his hand. Whoever is down or swims waits for it.</summary>
    public void GiveBack((int Weapon, uint Grenade) lastInHand)
    {
        owed = lastInHand;
        GiveBackWhenFree();
    }

    public void GiveBackWhenFree()
    {
        var isFree = Core.StateComp.CheckCurState(EStateType.Alive)
            && CommonTool.GetAgentState(Core.StateComp.CurSubStateType) == AgentActionFactory.AgentState.Idle
            && !Core.Actor.Server_PoseState.BindsHands();
        if (owed is not var (weapon, grenade) || !isFree) return;
        owed = null;
        if (CurWeaponType == CurWeaponType.Riot && !Core.SyncNetComp.TakeGrenade(grenade) && GetWeaponByIndex(weapon) != null) Core.SyncNetComp.SwitchWeapon(weapon);
    }

    int IndexOfWeapon(uint itemNetId)
    {
        for (var i = 0; i < m_Weapons.Length; i++)
            if (m_Weapons[i]?.NetId == itemNetId) return i;
        return NoWeapon;
    }

    CharEqpItemBase? Worn(CharEqpItemType slot) => Data.GetEqpDataOrin(slot);

    CharEqpItemGun? RecordOf(WeaponController? weapon) => weapon == null ? null : Worn(weapon.EqpItemType) as CharEqpItemGun;

    CharEqpItemBase? PartOn(WeaponController weapon, WeaponPartType type) => Worn(BattleHelper.GetSlotSyncType(weapon.EqpItemType, type));

    T Collect<T>(Item item) where T : CharItemBase => (T)item.OnItemCollect(NetId)!;

    [Command]
    void OnCmd_PickSettingModify(int[]? propId, int[]? values)
    {
        if (propId == null || values == null || propId.Length != values.Length) return;
        for (var i = 0; i < propId.Length; i++)
            if (BagRules.IsBagItem(propId[i])) m_ItemPickSetting[propId[i]] = values[i];
    }

    [Command]
    void OnCmd_AutoAbandonModify(bool isBool) => m_AutoAbandon = isBool;

    [Command]
    void OnCmd_GetOffAllWeapon()
    {
        Core.SyncNetComp.StopReloading();
        GetOffAllWeapon();
    }

    [Command]
    void OnCmd_SwitchAimState(uint playerId, WeaponType weaponType, bool isAim)
    {
        if (playerId != NetId) return;
        OwnerData.ChangeIsAimState(isAim);
        EventCenter.fire(Events.BUFFER_TRIGGER_OPEN_SCOPE, playerId, weaponType, isAim);
    }

    [Command]
    void OnCmd_ReloadState(uint playerId, WeaponType weaponType, bool isReloaded)
    {
        if (playerId == NetId) EventCenter.fire(Events.BUFFER_TRIGGER_ON_RELOAD, playerId, weaponType, isReloaded);
    }

    [Command]
    void OnCmd_SwitchInRoomState(bool canIsInRoom) => Data.ChangeIsInRoomState(canIsInRoom);

    [Command]
    void OnCmd_SetBarrierState(bool isBool) => OwnerData.ChangeBarrierState(isBool);
}
