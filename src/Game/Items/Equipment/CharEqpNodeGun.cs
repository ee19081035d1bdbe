/*
 * Turns the slot's record into a weapon controller, loads its model and hands both to the
 * character's weapons once the model arrives. Later records of the same item go through
 * OnEqpDataChange, which compares them with what the controller holds and passes on only the
 * difference: rounds, position, or being drawn or put away. Each way a first load can end also
 * reports it, since the character's start waits for that.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.Items;

/// <summary>A gun or melee weapon. It joins the character's weapons when its model is there.</summary>
public sealed class CharEqpNodeGun : CharEqpNodeBase
{
    WeaponController? weapon;

    public override void OnEqpAdd(CharEqpItemBase itemData)
    {
        base.OnEqpAdd(itemData);
        var record = (CharEqpItemGun)itemData;
        weapon ??= new WeaponController(record.ItemID);
        weapon.SetItemData(record);
        weapon.InitAmmo(record.Bullet);
        weapon.DataInit();
        if (IsPickedUpByLocalPlayer && weapon.weaponPos == WeaponPos.Main) CommonTool.AddWeaponRecord(record.NetID, BattleHelper.GetOriginWeapon(record.ItemID));
        // Without a path no load begins and onModelLoadOver never runs, so the report has to come
        // from here.
        if (weapon.ModelURL == "") ReportFirstLoad();
        else BeginLoadModel();
    }

    public override void OnEqpDataChange(CharEqpItemBase itemData)
    {
        if (weapon == null || itemData is not CharEqpItemGun record) return;
        // Compared before SetItemData, while the controller still holds the earlier state.
        var changesHands = record.isActive != weapon.isActive;
        if (!changesHands && record.MainWeaponPos == weapon.MainWeaponPos)
        {
            // An empty gun is shown again even if the count is unchanged: 0 after 0 fires the
            // events, 30 after 30 does not.
            if (BattleHelper.IsGunWeapon(EqpType) && (record.Bullet != weapon.CurAmmo || weapon.CurAmmo == 0)) TakeAmmo(weapon, record.Bullet);
            return;
        }
        // Only the position of a weapon in hand differs. Nothing is moved, and the controller
        // keeps its old record until one arrives that puts the weapon away.
        if (!changesHands && record.isActive) return;

        weapon.SetItemData(record);
        // One that is still loading is placed by this record when it arrives.
        if (!HasLoaderOver) return;
        if (!changesHands) Weapons?.RefreshWeaponPos_Res(weapon);
        else if (weapon.isActive) Weapons?.SwitchToWeapon_Res(weapon);
        else Weapons?.GetOffWeapon_Res(weapon);
    }

    /// <summary>The server tells spectators of a shot.</summary>
    public void ShowRounds(int rounds)
    {
        if (weapon != null) TakeAmmo(weapon, rounds);
    }

    public override void OnRemove(CharEqpItemBase? itemData)
    {
        // Gives up a pending load first, but leaves the controller set, because the weapons need
        // it below to find what to remove.
        OnDestory();
        if (itemData != null && CharCore.IsAlive() && CharCore.IsLocalPlayer) CommonTool.RemoveWeaponRecord(itemData.NetID);
        if (weapon != null) Weapons?.RemoveWeapon(weapon);
        else if (itemData != null) Weapons?.RemoveWeapon(itemData.NetID);
        weapon = null;
        // A model given up on its way goes back to the pool without onModelLoadOver, so the start
        // would wait forever without this. A second report does nothing.
        ReportFirstLoad();
    }

    public override void OnDestory()
    {
        base.OnDestory();
        weapon?.Dispose();
        recyleModel();
    }

    protected override string setModelUrl() => weapon?.ModelURL ?? "";

    protected override void onModelLoadOver(bool isSuccess, SceneObject? model)
    {
        base.onModelLoadOver(isSuccess, model);
        if (model != null)
        {
            weapon!.RenderInit(model);
            if (CharCore.IsLocalPlayer && CharCore.CharData.IsRealPlayer && weapon.m_Animator is { } animator)
            {
                animator.AnimatesUnseen = true;
                animator.Rebind();
            }
            // A model that the weapons do not take, or that arrives when the character is going,
            // stays hidden.
            if (Weapons?.AddWeapon(weapon) != true) model.Active = false;
        }
        ReportFirstLoad();
    }

    /// <summary>Only those who fire a gun or watch its bearer count its rounds.</summary>
    void TakeAmmo(WeaponController gun, int rounds)
    {
        if (IsOwnOrWatched || CharCore.HasAuthority) Show(gun, rounds);
    }

    void Show(WeaponController gun, int rounds)
    {
        gun.InitAmmo(rounds);
        EventCenter.targetFire(CharCore.Actor, Events.ON_AMMO_CHANGED);
        if (IsOwnOrWatched) EventCenter.fire(Events.REFRESH_AMMO);
    }
}
