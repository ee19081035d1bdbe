/*
 * Launches arrows and shells, and takes grenades from the bag to the throw. Bow and launcher
 * commands both pass MayLaunch, take a projectile from the pool and hand it to Launch. A grenade
 * needs its steps in order: OnCmd_SwitchGrenade puts a stack into the equipment record,
 * OnCmd_ThrowState readies a pooled grenade in Inventory.m_CurGrenade, and OnCmd_ThrowGrenade
 * fires it and has UseGrenade take one off the stack. A throw without both the record and the
 * readied grenade does nothing.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Character;

// Arrows, shells and grenades.
public sealed partial class SyncComp
{
    /// <summary>By so much the line may hold back the start of a charge more than its release.</summary>
    const float ChargeToleranceSeconds = 0.3f;

    /// <summary>Server: one grenade of a stack is gone, thrown or exploded in his hand.</summary>
    public void UseGrenade(uint itemNetId)
    {
        // Cleared before the bag is searched, so that the spent grenade is let go even if its
        // stack is no longer there.
        Inventory.m_CurGrenade = null;
        if (OwnerData.GetBagData(itemNetId) is not { } stack) return;
        RequestDataManager.ReqReportUseItem(NetId, stack.ItemID);
        // A stack of 3 becomes 2 and stays selected. The last one takes the bag entry, the network
        // object and the equipment record with it.
        if (stack.Count > 1)
        {
            stack.Count--;
            OwnerData.SyncBagData(stack);
            return;
        }
        OwnerData.RemoveItemFromBag(itemNetId);
        BattleHelper.DestoryNetworkIdentity(itemNetId);
        Data.RemoveEqpData(CharEqpItemType.Grenade);
        // The spent stack has left the bag by now, so this finds another one, of whatever grenade
        // kind comes first. If there is none, his client is told which index follows.
        if (OwnerData.bagItemData.FirstOrDefault(static entry => entry.IType == ItemType.Grenade) is { } next)
        {
            SelectGrenade(next);
        }
        else Target_GrenadeExhausted(Core.SimulatedBy, Inventory.Held.AfterGrenades);
    }

    [Command]
    void OnCmd_ChargeState(bool enter)
    {
        if (enter && MayStartAction) StartAction(ESubStateType.Charge);
        // Ends a charge only, so that a late release does not cut short some other action.
        if (!enter && State.CheckCurSubState(ESubStateType.Charge)) EndAction();
    }

    [Command]
    void OnCmd_BowBurst(float chargeTime, Vector3 origin, Vector3 camPos, Vector3 camForward)
    {
        // The time must be finite, because Math.Clamp below would let NaN through.
        if (!MayLaunch(origin, camPos, camForward) || !float.IsFinite(chargeTime) || !BattleHelper.IsBowSpecialType(WeaponIdInHand)) return;
        if (State.CheckCurSubState(ESubStateType.Charge)) EndAction(success: true);
        var charged = SubState<ServerSubStateCharge>(ESubStateType.Charge).TakeChargedSeconds();
        if (ItemPool.Instance.Get<Arrow>(Arrow.TemplatePath) is not { } arrow) return;
        // The server's own count sets the limit: after 1 second charged, a claim of 2.5 becomes
        // 1.3, and a claim of -1 becomes 0.
        arrow.ChargeTime = Math.Clamp(chargeTime, 0, charged + ChargeToleranceSeconds);
        Launch(arrow, origin, camPos, camForward);
    }

    [Command]
    void OnCmd_MGLFire(Vector3 origin, Vector3 camPos, Vector3 camForward)
    {
        if (!MayLaunch(origin, camPos, camForward) || !BattleHelper.IsMGLSpecialType(WeaponIdInHand)) return;
        if (ItemPool.Instance.Get<Shrapnel>(Shrapnel.TemplatePath) is not { } shell) return;
        Launch(shell, origin, camPos, camForward);
    }

    bool MayLaunch(Vector3 origin, Vector3 camPos, Vector3 camForward) =>
        !IsOut && !OwnerData.checkWeaponUnuseType(ItemConfigUtils.GetWeaponType(WeaponIdInHand)) && IsNearHim(origin) && IsNearHim(camPos) && IsDirection(camForward);

    /// <summary>
    /// Owner and camera position are set before Init and Fire, so that both can rely on them.
    /// </summary>
    void Launch(ProjectileBase projectile, Vector3 origin, Vector3 camPos, Vector3 camForward)
    {
        projectile.OwnerId = NetId;
        projectile.rayCameraPos = camPos;
        projectile.Init(WeaponIdInHand);
        projectile.Fire(origin, camForward);
    }

    /// <summary>Takes a kind of grenade in hand; the kind that he holds already is put away. A dead man's bag still lists what lies in his box.</summary>
    [Command]
    void OnCmd_SwitchGrenade(uint itemNetId)
    {
        if (IsOut || OwnerData.GetBagData(itemNetId) is not { } stack || Item.Find<ItemGrenade>(itemNetId) == null)
        {
            Target_ChangeWeaponFailed(Core.SimulatedBy);
            return;
        }
        StopReloading();
        var selected = Data.GetEqpDataOrin(CharEqpItemType.Grenade);
        if (selected == null)
        {
            // A weapon can be in hand only while no grenade is selected, as SwitchWeapon drops the
            // grenade record when it draws. Holster leaves its record unsent, so it is sent here.
            if (Holster() is { } holstered) Data.SyncEqpData(holstered);
            SelectGrenade(stack);
        }
        else if (selected.NetID == itemNetId)
        {
            // Only the equipment record goes; the stack stays in the bag.
            Data.RemoveEqpData(CharEqpItemType.Grenade);
        }
        else
        {
            SelectGrenade(stack);
        }
    }

    /// <returns>False if he has none like that.</returns>
    public bool TakeGrenade(uint itemNetId)
    {
        if (OwnerData.GetBagData(itemNetId) is not { } stack) return false;
        SelectGrenade(stack);
        return true;
    }

    void SelectGrenade(CharItemBase stack) => Data.ReplaceEqpData(BattleHelper.GetEqpTypeData(stack, CharEqpItemType.Grenade));

    /// <summary>
    /// Leaves the selection alone if it is another stack.
    /// </summary>
    void DeselectGrenade(uint itemNetId)
    {
        if (Data.GetEqpDataOrin(CharEqpItemType.Grenade)?.NetID == itemNetId) Data.RemoveEqpData(CharEqpItemType.Grenade);
    }

    /// <summary>Pulls the pin, so that the fuse runs, or puts it back.</summary>
    [Command]
    void OnCmd_ThrowState(bool start)
    {
        // The pin goes back without a selected grenade too: he may have dropped the stack while he held it.
        var selected = Data.GetEqpDataOrin(CharEqpItemType.Grenade);
        // A second start while one is readied is ignored, so that no further grenade is taken from
        // the pool and the first is not lost.
        if (!start) PutPinBack();
        else if (selected != null && Inventory.m_CurGrenade == null && !IsOut && ItemPool.Instance.Get<ItemGrenade>(selected.ItemID) is { } grenade)
        {
            grenade.ownerId = (int)NetId;
            grenade.GotoThrow(selected.NetID);
            Inventory.m_CurGrenade = grenade;
        }
    }

    /// <summary>
    /// The throw is stopped before the grenade returns to the pool, so that it does not lie there
    /// with its fuse running.
    /// </summary>
    void PutPinBack()
    {
        if (Inventory.m_CurGrenade is not { } readied) return;
        readied.StopThrow();
        ItemPool.Instance.Release(readied);
        Inventory.m_CurGrenade = null;
    }

    [Command]
    void OnCmd_ThrowGrenade(Vector3 origin, Vector3 direction)
    {
        // The direction need only be finite and within bounds. It is not normalised here, so its
        // length reaches SetData as it was sent.
        if (!IsNearHim(origin) || !IsPoint(direction)) return;
        if (Data.GetEqpDataOrin(CharEqpItemType.Grenade) is not { } selected || Inventory.m_CurGrenade is not { } grenade) return;
        grenade.Transform.Position = origin;
        grenade.SetData(direction);
        grenade.Fire();
        // This comes after Fire and clears m_CurGrenade. The grenade is not released to the pool
        // here, as it has just been thrown.
        UseGrenade(selected.NetID);
        EventCenter.targetFire(this, Events.ON_SERVER_THORW_GRENADE);
    }

    [TargetCall]
    void OnTarget_GrenadeExhausted(int index) => Core.Actor.m_WeaponsManger?.OnGrenadesGone(index);

    [TargetCall]
    void OnTarget_OnBombSelf() => Core.Actor.m_WeaponsManger?.ThrowOverPassive();
}
