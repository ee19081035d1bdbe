using System.Collections;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.Settings;
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Character;

public sealed partial class AgentProxy
{
    public const int CannotPickUpText = 1056, EnoughText = 6218;
    const int BagFullText = 313;
    /// <summary>The seconds between two things that are picked up by themselves.</summary>
    const float pickupInterval = 0.2f;
    /// <summary>The bag types of the magnifying scopes, which are worth carrying without a gun for them.</summary>
    const int FirstScopeBagType = 323;
    const int LastScopeBagType = 325;

    readonly List<Item> pickupList = [];
    bool pickupReady = true;
    /// <summary>The goods within reach have changed while he was picking up.</summary>
    bool hasGoodsNews;
    /// <summary>He has been told so, and nothing has gone into it since.</summary>
    bool knowsBagIsFull;
    Routine? pickupPass;
    /// <summary>Waits until he has finished aiming, jumping, reloading or the like.</summary>
    Routine? freeHands;
    /// <summary>Waits with what he has asked for last until he has changed weapons, thrown or landed.</summary>
    Routine? askedFor;
    /// <summary>Loads his gun as soon as he has broken off what he does, to pick something up.</summary>
    Routine? loadsOn;

    static PickupSetting PickupSettings => GameSettings.Instance.PickupSetting;

    /// <summary>He has asked for something on the ground, and still has to free a hand for it.</summary>
    public bool HasLootToTake => askedFor is { IsDone: false };

    bool IsHandSoonFree => actor.IsJumping || actor.ChangeWeapon || actor.IsThrowing;

    bool AreHandsBusy => actor.IsAim || IsHandSoonFree || actor.AgentState != AgentState.Idle;

    IEnumerable<WeaponController> HeldWeapons => Enumerable.Range(0, Const.Weapon_Count).Select(weapons.GetWeaponAtSlotIndex).OfType<WeaponController>();

    public void ForgetLoot() => askedFor?.Stop();

    /// <summary>Higher priority first; things without a priority last.</summary>
    static int ComparePickupItem(Item x, Item y) => Nullable.Compare(Priority(y), Priority(x));

    public void SetReady() => pickupReady = true;

    /// <summary>No automatic pick-up is under way.</summary>
    public bool IsReady() => pickupReady;

    /// <summary>Picks up, one after the other, what is worth having of these goods.</summary>
    public void AutoPickup(HashSet<NetworkIdentity> goods) => OnAutoPickupHandler(goods);

    /// <summary>Whether a thing is worth picking up without being asked.</summary>
    public bool AutoPickup(Item item) => item.CurrentCtr switch
    {
        WeaponController weapon => weapons.CanAddWeapon(weapon) && !weapons.HasTwinOf(weapon.ConfigId)
            && (weapon.weaponType != WeaponType.Pistol || PickupSettings.AutoPickupPistol),
        EquipController piece when item is ItemEquip equip => BeatsWornPiece(equip, piece),
        SlotController part => AutoPickupSlot(part) || (part.BagItem?.Type is >= FirstScopeBagType and <= LastScopeBagType && BagWants(item)),
        _ => item.mType == ItemType.Charger ? AutoPickupCharger(item) : BagWants(item),
    };

    /// <summary>Whether a carried gun takes this part, and has none as good.</summary>
    bool AutoPickupSlot(SlotController part) => HeldWeapons.Any(weapon =>
        weapon.CanEquipSlot(part.ConfigId)
        && (weapons.m_ItemParts.GetWeaponSlot(part.PartType, weapon.NetId) is not { } fitted || BattleHelper.AutoReplaceSlot(fitted, part)));

    /// <summary>Whether a carried gun fires this ammunition, and the bag wants more of it.</summary>
    bool AutoPickupCharger(Item item) => FeedsHisGun(item) && BagWants(item);

    bool FeedsHisGun(Item ammo) => HeldWeapons.Any(weapon => weapon.GetAmmoId() == ammo.ConfigId);

    /// <summary>Whether it would be picked up by itself if only the bag had room.</summary>
    bool LacksRoomFor(Item item) =>
        BagModel.Instance.AutoPickup(item.ConfigId) && !BagModel.Instance.CheckBagBear(item) && (item.mType != ItemType.Charger || FeedsHisGun(item));

    static int? Priority(Item item) => Configs.BattleItemRefresh.GetValueOrDefault(item.ConfigId)?.PickupPriority;

    static bool BagWants(Item item) => BagModel.Instance.AutoPickup(item.ConfigId) && BagModel.Instance.CheckBagBear(item);

    bool BeatsWornPiece(ItemEquip item, EquipController piece)
    {
        if (weapons.m_ItemParts.GetEquipment(piece.PartType) is not { } worn) return true;
        return BattleHelper.AutoReplaceEquip(actor.Core.CharData.GetEqpData<CharEqpItemArmor>(piece.EqpType), item, worn);
    }

    void OnPickupHandler(uint netId, int count)
    {
        ForgetLoot();
        if (IsHandSoonFree)
        {
            askedFor = actor.StartRoutine(PickUpWithFreeHand(netId, count));
            return;
        }
        if (actor.IsAim || !CanPickUp(actor.AgentState))
        {
            actor.ShowRefusal(CannotPickUpText);
            return;
        }
        if (BattleHelper.GetNetWorkIdentityComp<Item>(netId) is not { } item || item.OwnerId == actor.NetId) return;

        if (FindPickupRefusal(item) is > 0 and var text)
        {
            actor.ShowRefusal(text);
            return;
        }
        LoadOnAfterwards();
        actor.ActionCenter?.ShutDownCurrent();
        if (item.mType == ItemType.Shrup) Commands.Cmd_TakeSpecialItem(netId, CharEqpItemType.Special);
        else if (item.CurrentCtr is not WeaponController weapon || weapons.CanAddWeapon(weapon)) Commands.Cmd_PickupItem(netId);
        else if (ChooseWeaponToSwap(weapon.weaponPos) is { } old) OnTakeWeaponHandler(old.EqpItemType, netId, CharEqpItemType.None);
    }

    /// <summary>What he takes now breaks his reload off. He still wants that, unless he fires or begins something else.</summary>
    void LoadOnAfterwards()
    {
        if (actor.AgentState == AgentState.Reload && Gun is { } gun) LoadAfterwards(gun);
    }

    void LoadAfterwards(WeaponController gun)
    {
        loadsOn?.Stop();
        loadsOn = actor.StartRoutine(LoadOnceFree(gun));
    }

    IEnumerator LoadOnceFree(WeaponController gun)
    {
        var (rounds, brokenOff) = (gun.CurAmmo, actor.AgentState);
        while (actor.ChangeWeapon || (actor.AgentState == brokenOff && brokenOff != AgentState.Idle)) yield return null;
        // A press that has waited fires in the frame in which his hands are free.
        yield return null;
        var hasFired = gun.HasAmmo() && (gun.CurAmmo < rounds || actor.playerController is { IsFireDown: true });
        if (Gun == gun && actor.AgentState == AgentState.Idle && !hasFired) weapons.ReloadByItself();
    }

    /// <summary>The text that says why he can't have it, or 0.</summary>
    int FindPickupRefusal(Item item)
    {
        if (item.mType == ItemType.Shrup) return 0;
        if (item.CurrentCtr is WeaponController weapon) return !weapons.CanAddWeapon(weapon) && weapons.HasTwinOf(weapon.ConfigId) ? EnoughText : 0;
        return HasRoomFor(item) ? 0 : BagFullText;
    }

    IEnumerator PickUpWithFreeHand(uint netId, int count)
    {
        while (IsHandSoonFree) yield return null;
        OnPickupHandler(netId, count);
    }

    bool HasRoomFor(Item item) =>
        !actor.IsLocalPlayer || item.CurrentCtr switch
        {
            EquipController => BagModel.Instance.CanWear(item),
            SlotController part when AutoPickupSlot(part) => true,
            _ => BagModel.Instance.CheckBagBear(item),
        };

    /// <summary>A gun that stays empty, the weapon in hand, or the one that comes back there after a bandage or a swim, or else the first of its class.</summary>
    WeaponController? ChooseWeaponToSwap(WeaponPos kind)
    {
        WeaponController?[] candidates = [.. HeldWeapons.Where(weapons.IsSpent), weapons.GetWeaponAtSlotIndex(weapons.WantedSlot), .. HeldWeapons];
        return candidates.FirstOrDefault(weapon => weapon?.weaponPos == kind);
    }

    void OnAutoPickupHandler(HashSet<NetworkIdentity> goods)
    {
        if (goods.Count == 0)
        {
            actor.Core.TellPlayer(Events.MSG_GUIDE_PICKUP_ITEM);
            return;
        }
        hasGoodsNews |= !pickupReady;
        if (!pickupReady || !IsAutoPickupOn()) return;
        if (AreHandsBusy)
        {
            if (actor.IsLocalPlayer && freeHands is not { IsDone: false }) freeHands = actor.StartRoutine(LookAgainWithFreeHands());
            return;
        }
        pickupReady = false;
        ListWanted(goods);
        pickupPass = actor.StartRoutine(PickUpListed());
    }

    /// <summary>Goods are announced only when he moves or they change, and he may stand still beside them.</summary>
    IEnumerator LookAgainWithFreeHands()
    {
        while (AreHandsBusy) yield return Wait.Seconds(pickupInterval);
        actor.Core.CharDataOwner.UpdateGoods();
    }

    /// <summary>With another gun he wants other ammunition.</summary>
    void LookForAmmo(WeaponController weapon) => actor.Core.CharDataOwner.UpdateGoods();

    static bool IsAutoPickupOn()
    {
        var bag = BagModel.Instance;
        if (!PickupSettings.AutoPickupOn || (bag.CheckBoxShow() && !bag.isAutoPickPlayerBoo)) return false;
        if (MatchRules.IsTraining) return false;
        return !PickupSettings.CloseListAutoPickupOff || bag.isAutoPickBoo;
    }

    void ListWanted(HashSet<NetworkIdentity> goods)
    {
        pickupList.Clear();
        var lacksRoom = false;
        foreach (var identity in goods)
        {
            if (!identity.IsAlive() || identity.Get<Item>() is not { OwnerId: < 0 } item) continue;
            if (item.IsOnStall || !actor.Core.ItemNetComp.CanAutoPickupItem(item)) continue;
            if (AutoPickup(item)) pickupList.Add(item);
            else lacksRoom |= LacksRoomFor(item);
        }
        if (!actor.IsLocalPlayer) return;
        if (lacksRoom && !knowsBagIsFull) actor.ShowRefusal(BagFullText);
        knowsBagIsFull = lacksRoom || (knowsBagIsFull && pickupList.Count == 0);
        pickupList.Sort(ComparePickupItem);
        actor.Core.TellPlayer(Events.MSG_AUTOPICKUP_LIST, pickupList);
    }

    IEnumerator PickUpListed()
    {
        hasGoodsNews = false;
        try
        {
            while (pickupList.Count > 0)
            {
                yield return Wait.Seconds(pickupInterval);
                if (actor.IsAim || actor.IsJumping) break;
                if (pickupList[0].IsAlive()) Commands.Cmd_AutoPickupItem(pickupList[0].NetId);
                pickupList.RemoveAt(0);
            }
            // What he did not get is no longer marked: a third gun, as while he exchanged one of his two.
            if (actor.IsLocalPlayer) actor.Core.TellPlayer(Events.MSG_AUTOPICKUP_LIST, pickupList);
        }
        finally
        {
            // His object may be hidden meanwhile, which ends the pass.
            SetReady();
        }
        if (hasGoodsNews) actor.Core.CharDataOwner.UpdateGoods();
    }
}
