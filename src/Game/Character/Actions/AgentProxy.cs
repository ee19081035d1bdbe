using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Items;
using Tavrin.Skills;
using Tavrin.World;
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Character;

/// <summary>
/// Turns what the player asks for on the HUD and in the bag into commands to the server, if it makes sense now. Bots that
/// run on this client ask in the same way.
/// </summary>
public sealed partial class AgentProxy(CharaController rig, CharacterActor actor, WeaponsManger weapons) : IProxy
{
    const int ItemBannedText = 308;
    const int RoundsKeptText = 7822;
    const int FlyingMountBagType = 12;

    readonly Subscriptions listeners = new();

    SyncComp Commands => actor.Core.SyncNetComp;

    CharacterDataOwner Data => actor.Core.CharDataOwner;

    public void AddListener()
    {
        if (!listeners.IsEmpty) return;
        listeners.Add(actor, Events.ACTION_RELOAD, OnReloadHandler);
        listeners.Add(actor, Events.ACTION_MANUALRELOAD, OnManualReloadHandler);
        listeners.Add(actor, Events.ACTION_ABANDON_CLOTHES_ITEM, Commands.Cmd_AbandonClothesItem);
        listeners.Add(actor, Events.ACTION_ABANDON_ITEM, OnAbandonHandler);
        listeners.Add(actor, Events.ACTION_CHANGE_CLOTHES_PROJECT, Commands.Cmd_ChangeClothesProject);
        listeners.Add(actor, Events.ACTION_TAKE_OFF_ITEM, OnTakeOffHandler);
        listeners.Add(actor, Events.ACTION_TAKE_OFF_SPECIAL_ITEM, Commands.Cmd_DisTakeSpecialItem);
        listeners.Add(actor, Events.ACTION_DROP_EQUIPMENT, OnUnEquipHandler);
        listeners.Add(actor, Events.ACTION_TAKE_MELEE_WEAPON, OnTakeMeleeWeaponHandler);
        listeners.Add(actor, Events.ACTION_PICK_UP_CLOTHES_ITEM, Commands.Cmd_PickedClothesItem);
        listeners.Add(actor, Events.ACTION_PICK_UP_ITEM, OnPickupHandler);
        listeners.Add(actor, Events.ACTION_SELECT_GRENADE, OnActiveMeleeOrGrenade);
        listeners.Add(actor, Events.ACTION_TAKE_ON_ITEM, OnTakeOnHandler);
        listeners.Add(actor, Events.ACTION_TAKE_ON_SPECIAL_ITEM, Commands.Cmd_TakeSpecialItem);
        listeners.Add(actor, Events.ACTION_USE_ITEM, OnUseItemHandler);
        listeners.Add(actor, Events.ACTION_TAKE_ON_WEAPON, OnTakeWeaponHandler);
        listeners.Add(actor, Events.ACTION_CHARGE, OnChargeState);
        listeners.Add(ListenToWeapons, StopListeningToWeapons);
        if (!actor.IsLocalPlayer) return;
        listeners.Add(Events.UpdateNeighboursGoods, OnAutoPickupHandler);
        listeners.Add(() => weapons.onAddedWeapon += LookForAmmo, () => weapons.onAddedWeapon -= LookForAmmo);
        listeners.Add(Events.MSG_ACTION_BURST_ATTACK, OnBurstHandler);
        listeners.Add(Events.MSG_ACTION_SPRINT_STATE_CHANGE, Commands.Cmd_SprintState);
        listeners.Add(Events.MSG_ACTION_SPRINT_INTERVAL_CMD_SERVER, Commands.Cmd_InFiveSprint);
        listeners.Add(Events.MSG_RESCUE_EXCUTE, OnRescueHandler);
        listeners.Add(Events.PICKUP_AMMO, OnPickupAmmoHandler);
        listeners.Add(Events.ReloadAction, OnPickedReloadHandler);
    }

    public void RemoveListener()
    {
        listeners.Clear();
        pickupPass?.Stop();
        freeHands?.Stop();
        ForgetLoot();
        loadsOn?.Stop();
        chargeAnswer?.Stop();
    }

    void OnAbandonHandler(uint netId, int count)
    {
        if (Data.GetBagData(netId) != null) Commands.Cmd_AbandonItem(netId, count);
    }

    void OnTakeOffHandler(CharEqpItemType slot, uint netId)
    {
        if (!actor.IsAim) Commands.Cmd_tfWeaponPartToBag(slot, netId);
    }

    void OnTakeWeaponHandler(CharEqpItemType target, uint netId, CharEqpItemType origin)
    {
        if (actor.IsAim) return;
        // A pistol that is laid on a rifle takes the place of his pistol, as after a click.
        if (weapons.GetWeaponBySyncType(target) is { } old && Item.Find<Item>(netId)?.Weapon is { } found && found.weaponPos != old.weaponPos)
        {
            OnPickupHandler(netId, 1);
            return;
        }
        LoadOnAfterwards();
        Commands.Cmd_BagSwitchWeapon(target, netId, origin);
    }

    void OnTakeOnHandler(CharEqpItemType target, uint netId, int itemId, CharEqpItemType origin)
    {
        if (weapons.GetWeaponBySyncType(target)?.CanEquipSlot(itemId) == true) Commands.Cmd_SwitchWeaponPart(target, netId, origin);
    }

    void OnTakeMeleeWeaponHandler(uint newNetId, uint oldNetId)
    {
        if (actor.IsAim) return;
        if (oldNetId != 0) Commands.Cmd_BagSwitchWeapon(CharEqpItemType.MeleeWeapon, newNetId, CharEqpItemType.None);
        else Commands.Cmd_PickupItem(newNetId);
    }

    void OnUnEquipHandler(CharEqpItemType slot, uint netId)
    {
        var isBeingReloaded = IsReloading(actor.AgentState) && weapons.GetActiveWeapon()?.NetId == netId;
        if (isBeingReloaded) return;
        if (MatchRules.IsSurvival && weapons.GetWeaponBySyncType(slot) is { CurAmmo: > 0 }) actor.ShowRefusal(BagModel.Instance is var bag && bag.GetBagBeBear() < bag.GetBagTotalBear() ? RoundsKeptText : BagFullText);
        Commands.Cmd_DropEquipment(slot, netId);
    }

    void OnRescueHandler()
    {
        if (actor.PoseState == eActorState.Swimming || actor.AgentState is AgentState.Rescue or AgentState.Repelled) return;
        Commands.Cmd_Rescue(actor.RescueUId);
    }

    void OnUseItemHandler(uint netId, int itemId)
    {
        if (actor.RefuseBySkill(SkillOperationLimitConditionType.USE_ITEM_TYPE)) return;
        if (!CanUseItem(actor.AgentState) || !actor.IsGrounded) return;
        var row = Configs.Battle_Bag.GetValueOrDefault(itemId);
        if (row != null && FindUseRefusal(row.Type) is > 0 and var text)
        {
            actor.ShowRefusal(text);
            return;
        }

        actor.ActionCenter?.ShutDownCurrent();
        Commands.Cmd_UseItem(netId);
        actor.ExpectAction(AgentState.UseItem);
        if (row != null) actor.Core.TellPlayer(Events.HUD_USE_ITEM_UI_GUID, actor.PlaySound(row.UsingSoundID, row.UsingSound));
    }

    /// <summary>The text that says why items of a bag type cannot be used now; not above 0 if they can.</summary>
    int FindUseRefusal(int bagType)
    {
        if (!Data.GetItemUseByType((BattleItemType)bagType)) return ItemBannedText;
        return bagType == FlyingMountBagType ? actor.Core.GetNetComponent<MountInteraction>()?.CheckCanFly() ?? 0 : 0;
    }
}
