using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.Settings;

namespace Tavrin.Character;

// Drawing, holstering, rearranging and reloading weapons. A weapon's slot, its record and its place on the back change together.
public sealed partial class SyncComp
{
    const int NoWeapon = -1;

    /// <summary>Server: draws the weapon of a slot; the one in hand is holstered.</summary>
    public void SwitchWeapon(int index)
    {
        if (ServerOff()) return;
        var wasInHand = index == Inventory.m_NetCurWeapon;
        if (Inventory.GetWeaponByIndex(index) is not { } weapon || RecordOf(weapon) is not { } record
            || (!wasInHand && OwnerData.checkWeaponUnuseType(weapon.weaponType)))
        {
            Target_ChangeWeaponFailed(Core.SimulatedBy);
            return;
        }
        if (Inventory.m_NetCurWeapon == NoWeapon) Data.RemoveEqpData(CharEqpItemType.Grenade);
        var holstered = Holster();
        if (!wasInHand)
        {
            record.isActive = true;
            record.MainWeaponPos = BagNoWeaponType.NO_WEAPON;
            weapon.SetItemData(record);
            Inventory.m_NetCurWeapon = index;
        }
        EventCenter.fire(Events.BUFFER_TRIGGER_CHANGE_WEAPON, NetId, wasInHand ? WeaponType.None : weapon.weaponType);
        if (holstered != null) Data.SyncEqpData(holstered);
        if (!wasInHand) Data.SyncEqpData(record);
    }

    static bool IsMainSlot(CharEqpItemType slot) => slot is CharEqpItemType.WeaponMain1 or CharEqpItemType.WeaponMain2;

    CharEqpItemGun? RecordOf(WeaponController weapon) => Data.GetEqpData<CharEqpItemGun>(weapon.EqpItemType);

    /// <summary>Takes the weapon out of his hand. Returns its record, which is still to be sent.</summary>
    CharEqpItemGun? Holster()
    {
        if (Inventory.GetActiveWeapon() is not { } weapon || RecordOf(weapon) is not { } record) return null;
        record.isActive = false;
        if (weapon.weaponPos == WeaponPos.Main)
        {
            record.MainWeaponPos = Inventory.GetWeapon(BagNoWeaponType.WEAPON_LEFT) == null ? BagNoWeaponType.WEAPON_LEFT : BagNoWeaponType.WEAPON_RIGHT;
        }
        weapon.SetItemData(record);
        Inventory.m_NetCurWeapon = NoWeapon;
        return record;
    }

    public void StopReloading()
    {
        if (State.CurSubStateType is ESubStateType.Reload or ESubStateType.ManualReload) EndAction();
    }

    [Command]
    void OnCmd_SwitchWeapon(int index)
    {
        if (Inventory.GetWeaponByIndex(index) != null) StopReloading();
        SwitchWeapon(index);
    }

    [TargetCall]
    void OnTarget_ChangeWeaponFailed() => Core.Actor.m_WeaponsManger?.OnSwitchRefused();

    [Command]
    void OnCmd_BagSwitchWeapon(CharEqpItemType targetType, uint newWeaponId, CharEqpItemType orinType)
    {
        var item = Item.Find<Item>(newWeaponId);
        if (item == null) Log.log("要装备的枪不存在", newWeaponId);
        else if (item.mType != ItemType.Weapon) Log.logError("要装备的不是武器");
        else if (orinType != CharEqpItemType.None) MoveMainWeapon(newWeaponId, targetType);
        else if (MayTake(item)) TakeWeaponInPlaceOf(newWeaponId, targetType);
    }

    void MoveMainWeapon(uint weaponNetId, CharEqpItemType target)
    {
        if (Data.GetEqpData<CharEqpItemGun>(weaponNetId) is not { EqpType: var origin }) return;
        if (!IsMainSlot(origin) || !IsMainSlot(target) || origin == target) return;
        if (Data.eqpItemData.ContainsKey(target)) Inventory.Server_SwapTwoWeapon();
        else Inventory.Server_SwapOneWeapon(weaponNetId);
    }

    void TakeWeaponInPlaceOf(uint weaponNetId, CharEqpItemType slot)
    {
        var place = BagNoWeaponType.NO_WEAPON;
        if (Data.GetEqpData<CharEqpItemGun>(slot) is { } old)
        {
            if (slot != CharEqpItemType.MeleeWeapon)
            {
                StopReloading();
                place = old.MainWeaponPos;
            }
            Inventory.UnEqpWeapon(slot);
        }
        PickupItem(weaponNetId, (int)place, truePick: true);
    }

    [Command]
    void OnCmd_SwitchWeaponPart(CharEqpItemType targetType, uint itemNetId, CharEqpItemType orinType)
    {
        if (Data.GetEqpData<CharEqpItemGun>(targetType) is not { } record) Log.log("当前没有装备对应部位的枪", targetType);
        else if (Item.Find<Item>(record.NetID) is not { } gun) Log.log("要装备的枪不存在!", record.NetID);
        else if (Item.Find<ItemWeaponSlot>(itemNetId) is not { } part) Log.log("要装备的配件不存在!");
        else if ((part.ownerId == NetId || MayTake(part)) && gun.Weapon?.CanEquipSlot(part.ItemId) == true)
        {
            Inventory.SwitchWeaponPart(targetType, itemNetId, orinType, part);
            EventCenter.fire(Events.ON_GOODS_PICKUP, (Item)part);
        }
    }

    [Command]
    void OnCmd_tfWeaponPartToBag(CharEqpItemType type, uint itemNetId)
    {
        if (Data.GetEqpDataOrin(type)?.IType == ItemType.WeaponSlot) Inventory.UnEqpSlotToBag(type);
    }

    /// <summary>The client says how it would reload. The server goes by its own tables and records, which give an honest client the same.</summary>
    [Command]
    void OnCmd_Reload(float time, bool singleMode, ReloadAnimType reloadAnimType)
    {
        if (!MayStartAction || State.CheckCurSubState(ESubStateType.Reload) || !float.IsFinite(time)) return;
        if (Inventory.GetActiveWeapon() is not { } gun || RecordOf(gun) is not { } record) return;
        // The client loads an empty gun by itself, when it may not know yet that he helps his mate up.
        if (record.Bullet == 0 && State.CurSubStateType is ESubStateType.Rescue or ESubStateType.UseItem or ESubStateType.Draw) return;
        // Who presses the key again just before a reload is over does not know yet that the magazine is full.
        if (Inventory.ReloadCount() <= 0 || !Configs.Weapon.TryGetValue(gun.ConfigId, out var row)) return;
        var plan = ReloadPlan.For(row, record.Bullet, FittedParts.Rate(Data, gun, static part => part.DeReloadTime) + OwnerData.GetWeaponReloadTimeChange(gun.weaponType));
        State.ReloadTime = plan.Seconds;
        State.ReloadType = plan.Animation;
        if (plan.IsSingle) State.ReloadCount = Inventory.ReloadCount();
        SubState<ServerSubStateReload>(ESubStateType.Reload).SingleMode = plan.IsSingle;
        StartAction(ESubStateType.Reload);
    }

    /// <summary>The client sends it by itself after a shot, when it may not know yet that the reload or bandage that he asked for has begun.</summary>
    [Command]
    void OnCmd_ManualReload()
    {
        var isIdle = CommonTool.GetAgentState(State.CurSubStateType) == AgentActionFactory.AgentState.Idle;
        if (MayStartAction && isIdle && Inventory.GetActiveWeapon() is { IsGun: true }) StartAction(ESubStateType.ManualReload);
    }

    /// <summary>The draw takes the battle's own time, whatever the client sends.</summary>
    [Command]
    void OnCmd_DrawEnergySword(uint itemNetId, float time)
    {
        if (!MayStartAction || State.CheckCurSubState(ESubStateType.Draw) || !float.IsFinite(time)) return;
        if (Item.Find<Item>(itemNetId) is not { } sword)
        {
            Log.log("拾取的物品不存在", itemNetId);
            return;
        }
        if (!sword.CheckCanCollect() || sword.ItemId != Const.EnergySwordId) return;
        sword.ownerId = (int)NetId;
        SubState<ServerSubStateDraw>(ESubStateType.Draw).DrawTime = GameSettings.Instance.BattleSetting.PullOutSword;
        State.EnergySwordId = itemNetId;
        StartAction(ESubStateType.Draw);
    }
}
