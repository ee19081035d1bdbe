/*
 * Mirrors the weapons of one player in three HUD slots and turns taps on them into requests to his
 * weapon manager. Follow ties the view to the events of one manager, and InitWeaponUI then draws
 * what that manager already holds, since the events tell only of changes. A slot and a weapon are
 * matched by WeaponIndex, not by the slot's place in the array. A melee weapon gets no slot here:
 * it is passed on to the quick item box, whose highlight has to go out when a gun is drawn.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Home;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.Skills;

namespace Tavrin.Ui;

/// <summary>The slots of the two main weapons and the sidearm, and the fire-mode button.</summary>
public sealed partial class CtrlUI_WeaponInfo : CtrlUI_Base
{
    const int DrawSound = 27, HolsterSound = 28, FireModeSound = 97;

    WeaponUI firstWeapon = null!, secondWeapon = null!, assistWeapon = null!;
    /// <summary>
    /// Empty until onCreate, so a loop over it does nothing before that. OnSwitchWeapon uses a
    /// slot's place here as the place of its key in Bindings.GunKeys, so the two orders have to
    /// agree.
    /// </summary>
    WeaponUI[] slots = [];
    Button btnSwitchFireMode = null!;
    Text txtFireMode = null!;
    /// <summary>The manager whose changes the slots follow.</summary>
    WeaponsManger? curWeaponMgr;

    /// <summary>First, second and sidearm.</summary>
    public IReadOnlyList<WeaponUI> Slots => slots;

    CtrlUI_PlayerControl Pad => Panel<CtrlUI_PlayerControl>();
    CtrlUI_QuickItemBox QuickItems => Panel<CtrlUI_QuickItemBox>();

    public override void onCreate()
    {
        base.onCreate();
        firstWeapon = new(Find("WeaponBG/Weapon1"));
        secondWeapon = new(Find("WeaponBG/Weapon2"));
        assistWeapon = new(Find("WeaponBG/WeaponAssist"));
        slots = [firstWeapon, secondWeapon, assistWeapon];
        btnSwitchFireMode = Find<Button>("DragArea/SwitchFireMode");
        txtFireMode = Find<Text>("DragArea/SwitchFireMode/Text");
    }

    public override void setRecInfo()
    {
        Log.log("武器收到自定义信息");
        setRecInfo(eCustomSelectType.WeaponMainLeft, firstWeapon.transform);
        setRecInfo(eCustomSelectType.WeaponMainRight, secondWeapon.transform);
        setRecInfo(eCustomSelectType.WeaponSub, assistWeapon.transform);
    }

    public override void onAddListener()
    {
        base.onAddListener();
        btnSwitchFireMode.Clicked.Add(OnClickFireMode);
        Listen(Events.REFRESH_AMMO, RefreshAmmoHandler);
        Listen(Events.HUD_REFRESH_WEAPON_INFO, RefreshWeapon);
        Listen(Events.CLIENT_BUFFER_UNUSE_WEAPON_CHANGE, RefreshWeaponBanShow);
        Listen(Events.MSG_PICKUP_SLOT_EQUIP_DONTSHOW, OnRecordEquipSlots);
        Listen(Events.MSG_PICKUP_SLOT_EQUIP, OnPlaySlotAnimHandler);
        Listen(Events.LANGUAGE_CHANGE, OnLanguageChanged);
        ListenToGuide(GuideType.GetOffWeapon, () => GetActiveWeaponUI(curWeaponMgr?.activeWeaponIndex ?? -1)?.transform);
        ListenToGuide(GuideType.ChangeWeapon, FindSlotToChangeTo);
    }

    public override void onRemoveListener()
    {
        base.onRemoveListener();
        btnSwitchFireMode.Clicked.Remove(OnClickFireMode);
        // Lets go of the manager's events, which would otherwise go on calling this view.
        Follow(null);
    }

    public override void onUpdate() => StartSlotAnimations();

    public override void onLocalPlayerCreated()
    {
        if (player is not { } actor) return;
        TakeTaps(true);
        // Before InitWeaponUI, which reads the weapons from the followed manager.
        Follow(actor.m_WeaponsManger);
        InitWeaponUI();
        // Whoever comes back after a lost line may be swimming already.
        ShowWeaponBtn(!BattleHelper.CurStateHideView(actor));
    }

    public override void onLocalPlayerClientStateChange(eActorState state) => ShowWeaponBtn(!state.BindsHands());

    public override void hideViewCompOnPlayerDied() => TakeTaps(false);

    public override void ShowViewCompOnPlayerReborn() => TakeTaps(true);

    public override void onWatchdPlayerChanged(uint netId)
    {
        base.onWatchdPlayerChanged(netId);
        // InitWeaponUI passes over empty indices, so without this the slots would go on showing
        // weapons of the player watched before.
        if (curWeaponMgr != null) clearAllWeaponShow();
        Follow(player?.m_WeaponsManger);
        if (player is not { } actor) return;
        InitWeaponUI();
        ShowWeaponBtn(!BattleHelper.CurStateHideView(actor));
    }

    /// <summary>The view of a slot of the weapon manager; null when none shows it.</summary>
    WeaponUI? GetActiveWeaponUI(int index)
    {
        // ChooseSlot takes a slot with an index below zero as free, so a search for −1, meaning no
        // weapon, must not find one of those.
        foreach (var slot in slots)
            if (index >= 0 && slot.WeaponIndex == index) return slot;
        return null;
    }

    /// <summary>
    /// Unsubscribes from the old manager first, so following the same one again still leaves one
    /// subscription for each event. Null only lets go.
    /// </summary>
    void Follow(WeaponsManger? weapons)
    {
        if (curWeaponMgr is { } old)
        {
            old.onAddedWeapon -= ShowWeapon;
            old.onGetOffWeapon -= GetOffWeapon;
            old.onRemovedWeapon -= RemoveWeapon;
            old.onSwitchedToWeapon -= SwitchWeapon;
        }
        curWeaponMgr = weapons;
        if (weapons == null) return;
        weapons.onAddedWeapon += ShowWeapon;
        weapons.onGetOffWeapon += GetOffWeapon;
        weapons.onRemovedWeapon += RemoveWeapon;
        weapons.onSwitchedToWeapon += SwitchWeapon;
    }

    /// <summary>
    /// Without a handler a slot passes no tap on; this is how a dead player's taps are stopped
    /// without hiding the slots.
    /// </summary>
    void TakeTaps(bool takes)
    {
        foreach (var slot in slots) slot.onClickWeapon = takes ? OnSwitchWeapon : null;
    }

    void InitWeaponUI()
    {
        for (var i = 0; i < Const.Weapon_Count; i++)
        {
            if (curWeaponMgr?.GetWeaponAtSlotIndex(i) is not { } weapon) continue;
            ShowWeapon(weapon);
            // ShowWeapon returns early for a melee weapon, so for one in hand the fire-mode button
            // is set only here.
            if (weapon.isActive) RefreshFireMode(weapon);
        }
    }

    void ShowWeaponBtn(bool show)
    {
        foreach (var slot in slots) slot.transform.SceneObject.Active = show;
    }

    void clearAllWeaponShow()
    {
        foreach (var slot in slots) slot.Close();
        Pad.SetGunStateHUD(false);
    }

    void ShowWeapon(WeaponController weapon)
    {
        if (player is not { m_WeaponsManger: { } weapons } actor) return;
        if (weapon.weaponType == WeaponType.Melee)
        {
            QuickItems.RefreshSelectInfo();
            return;
        }
        // A weapon that is already shown keeps its slot, so calling this again for it redraws and
        // takes no second one.
        var slot = GetActiveWeaponUI(weapon.WeaponIndex) ?? ChooseSlot(weapon);
        // Switching, putting away, removing and the ammunition updates all find the slot by this
        // index.
        slot.WeaponIndex = weapon.WeaponIndex;
        slot.InitData(weapon.ConfigId, weapon.CurAmmo, actor.Core.ItemNetComp.GetAmmo(weapon.ConfigId), weapon.isActive);
        if (weapon.isActive)
        {
            RefreshFireMode(weapon);
            ShowGunButtons();
        }
        Panel<CtrlUI_MirrorInfo>().OnRefreshMirrorScro();
        // InitWeaponUI comes through here too, so for a player who already holds two main weapons
        // this can fire once for each.
        if (slot != assistWeapon && weapons.mainWeaponCount == 2) EventCenter.fire(Events.MSG_GUIDE_START_INDEX, GuideType.ChangeWeapon);
        if (weapons.allWeaponCount == 1) EventCenter.fire(Events.MSG_GUIDE_PICKUP_FIRST_WEAPON, actor.Get<NetworkIdentity>()!);
    }

    /// <summary>
    /// With both main slots free, a WeaponMain1 goes to the first and another main weapon to the
    /// second. If only one is taken, the free one is used whatever the type: after a WeaponMain2 in
    /// the second slot, the next goes to the first. With both taken, the second is used again.
    /// </summary>
    WeaponUI ChooseSlot(WeaponController weapon)
    {
        if (weapon.weaponPos == WeaponPos.Assist) return assistWeapon;
        if (firstWeapon.WeaponIndex >= 0) return secondWeapon;
        return secondWeapon.WeaponIndex >= 0 || weapon.EqpItemType == CharEqpItemType.WeaponMain1 ? firstWeapon : secondWeapon;
    }

    void SwitchWeapon(WeaponController weapon)
    {
        if (player == null) return;
        if (weapon.weaponType == WeaponType.Melee)
        {
            Pad.SetGunStateHUD(false);
            // Also lights the highlight if the melee weapon in hand is among the listed
            // throwables.
            QuickItems.RefreshSelectInfo();
        }
        else
        {
            ShowGunButtons();
            QuickItems.ShowGrenadeHight(false);
        }
        Panel<CtrlUI_MirrorInfo>().OnRefreshMirrorScro();
        if (GetActiveWeaponUI(weapon.WeaponIndex) is { isOn: false } slot) slot.OnClick();
        RefreshFireMode(weapon);
    }

    void GetOffWeapon(WeaponController weapon)
    {
        if (player == null) return;
        GetActiveWeaponUI(weapon.WeaponIndex)?.DeActivate();
        HideGunButtons();
        QuickItems.ShowGrenadeHight(false);
    }

    void RemoveWeapon(int index)
    {
        if (player is not { } actor) return;
        GetActiveWeaponUI(index)?.Close();
        // The gun buttons belong to the weapon in hand, so they stay when a spare one is dropped.
        if (actor.m_WeaponsManger is not { } weapons || weapons.GetActiveWeapon() != null) return;
        HideGunButtons();
        // He has dropped what he strikes with.
        if (weapons.ActiveGrenade == null) QuickItems.ShowGrenadeHight(false);
    }

    void ShowGunButtons()
    {
        Pad.SetGunStateHUD(true);
        Pad.RefreshReloadBtn();
    }

    /// <summary>
    /// ShowGunButtons does not bring the fire-mode button back: that depends on the weapon, so
    /// RefreshFireMode decides it.
    /// </summary>
    void HideGunButtons()
    {
        btnSwitchFireMode.SceneObject.Active = false;
        Pad.SetGunStateHUD(false);
    }

    void RefreshFireMode(WeaponController weapon)
    {
        btnSwitchFireMode.SceneObject.Active = weapon.CanSwitchMode();
        txtFireMode.Value = BattleHelper.GetFireModeName(weapon.CurFireType);
    }

    /// <summary>
    /// The names and the mode's label are text written earlier, so they are written again in the
    /// new language.
    /// </summary>
    void OnLanguageChanged()
    {
        foreach (var slot in slots) slot.WriteName();
        if (curWeaponMgr?.GetActiveWeapon() is { } weapon) RefreshFireMode(weapon);
    }

    /// <summary>
    /// Only for the weapon in hand; with none, no slot matches and nothing is refreshed.
    /// </summary>
    void RefreshWeapon()
    {
        if (player is not { Over: false, m_WeaponsManger: { } weapons } actor || GetActiveWeaponUI(weapons.activeWeaponIndex) is not { } slot) return;
        RefreshAmmo(slot, actor);
        Pad.RefreshReloadBtn();
    }

    void RefreshAmmoHandler()
    {
        if (player is not { } actor) return;
        foreach (var slot in slots) RefreshAmmo(slot, actor);
        Pad.RefreshReloadBtn();
    }

    /// <summary>
    /// A slot whose index leads to no weapon is left as it is.
    /// </summary>
    static void RefreshAmmo(WeaponUI slot, CharacterActor actor)
    {
        if (actor.m_WeaponsManger?.GetWeaponAtSlotIndex(slot.WeaponIndex) is { } weapon)
            slot.RefreshAmmo(weapon.CurAmmo, actor.Core.ItemNetComp.GetAmmo(weapon.ConfigId));
    }

    void RefreshWeaponBanShow(WeaponType type, bool banned)
    {
        foreach (var slot in slots) slot.refreshBanShow(type, banned);
    }

    /// <summary>
    /// The index is the manager's, and must belong to a slot, since its place picks the key: a
    /// weapon with index 0 in the second slot waits on GunKeys[1].
    /// </summary>
    void OnSwitchWeapon(int index)
    {
        if (Waits(Bindings.GunKeys[Array.FindIndex(slots, slot => slot.WeaponIndex == index)]) || player is not { m_WeaponsManger: { } weapons } actor) return;
        if (actor.RefuseBySkill(SkillOperationLimitConditionType.USE_WEAPON_TYPE)) return;
        // Read before the request, which may change the active index. With 1 in hand, a tap on 1
        // sounds as holstering and a tap on 0 as drawing.
        var isHolstering = index == weapons.activeWeaponIndex;
        actor.LeaveAim();
        // First the choice, so that an action that ends brings nothing else back.
        weapons.SwitchWeapon_Req(index);
        actor.ActionCenter?.ShutDownCurrent();
        HudFeedback.PlaySound(isHolstering ? HolsterSound : DrawSound);
    }

    void OnClickFireMode()
    {
        if (Waits(EBinding.FireMode) || player is not { playerController: { } controller } actor) return;
        if (actor.m_WeaponsManger is { } weapons && weapons.GetActiveWeapon() is { } weapon && controller.m_Weapon is { } behaviour)
        {
            behaviour.SwitchFireMode(weapon.GetNextMode(behaviour.fireMode));
            // Passes on the mode that the behaviour has after the switch. RefreshFireMode reads
            // the mode from the weapon, so it comes last.
            weapons.ChooseFireMode(weapon, behaviour.fireMode);
            controller.SetAutoRecoil();
            RefreshFireMode(weapon);
        }
        HudFeedback.PlaySound(FireModeSound);
    }

    /// <summary>
    /// The main slot that is not in hand: the second if it holds a weapon that is not active, else
    /// the first.
    /// </summary>
    Transform? FindSlotToChangeTo()
    {
        if (curWeaponMgr == null) return null;
        return curWeaponMgr.GetWeaponAtSlotIndex(secondWeapon.WeaponIndex) is null or { isActive: true } ? firstWeapon.transform : secondWeapon.transform;
    }
}
