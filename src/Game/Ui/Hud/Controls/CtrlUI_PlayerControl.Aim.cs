using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Settings;

namespace Tavrin.Ui;

public sealed partial class CtrlUI_PlayerControl
{
    SceneObject btnAim = null!;
    BtnActiveComp compAim = null!;
    CrossHairUI crossHairComp = null!;

    static bool ShowsBarrier => GameSettings.Instance.SwitchSetting.WeaponBarrierTip;

    /// <summary>Shows or hides what belongs to a gun in hand.</summary>
    public void SetGunStateHUD(bool show)
    {
        if (player is not { m_WeaponsManger: { } weapons } actor) return;
        var hasGun = show && !BattleHelper.CurStateHideView(actor);
        btnReload.SceneObject.Active = hasGun;
        btnAim.Active = hasGun && weapons.CurrentCanAim();
        if (!show) crossHairComp.SetCrossState(CrossHairType.Melee);
        else crossHairComp.SetCrossState(actor.OnBarrier && ShowsBarrier ? CrossHairType.Barrier : CrossHairType.Gun);
    }

    /// <param name="flag">The aim assist has a target.</param>
    void onAutoAimStateUpdate(bool flag)
    {
        // For fingers it says that a shot will be helped to its target. A mouse gets no help.
        if (!Input.IsMouseCaptured) crossHairComp.MarkTarget(flag);
    }

    void FollowMouseAim()
    {
        if (Input.IsMouseCaptured && player is { IsLocalPlayer: true, playerController.m_Weapon: { } gun }) crossHairComp.MarkTarget(gun.IsOnEnemy());
    }

    void BindAim()
    {
        btnAim = Find("ActionGroup/AimBtn");
        compAim = Find<BtnActiveComp>("ActionGroup/AimBtn/Image");
        crossHairComp = Find<CrossHairUI>("MidArea/Crosshair");
        onAutoAimStateUpdate(false);
    }

    void ListenToAim()
    {
        UIEventListener.Get(btnAim).onClick = _ => OnAimDown();
        Listen(Events.MSG_AIM_OVER, OnAimHandler);
        Listen(Events.UpdateAimState, updateAimState);
        Listen(Events.MSG_BARRIER_STATE, OnBarrierHandler);
        Listen(Events.MSG_WEAPON_BARRIER_STATE, SetBarrierState);
        Listen(Events.AUTO_AIM_FLAG_UPDATE, onAutoAimStateUpdate);
    }

    void updateCrossHair(float value) => crossHairComp.SetCrossLocation(value);

    void OnAimDown()
    {
        if (player?.playerController is { } rig) rig.AimState = !rig.AimState;
    }

    void OnAimHandler()
    {
        if (player is { } actor) compAim.Set(actor.IsAim);
    }

    void updateAimState(bool IsAim)
    {
        if (player is not { m_WeaponsManger: { } weapons } actor) return;
        var fromTheHip = weapons.GetActiveWeapon() is { IsGun: true } ? CrossHairType.Gun : CrossHairType.Melee;
        if (actor.OnBarrier) crossHairComp.SetCrossState(ShowsBarrier ? CrossHairType.Barrier : fromTheHip);
        else crossHairComp.SetCrossState(IsAim ? CrossHairType.Aim : fromTheHip);
    }

    void OnBarrierHandler(bool isBlocked)
    {
        if (player is not { } actor) return;
        if (!isBlocked)
        {
            ShowUnblocked(actor);
            return;
        }
        if (actor.IsAim) EventCenter.fire(Events.SET_SCOPE_ACTIVE, false);
        crossHairComp.SetCrossState(ShowsBarrier ? CrossHairType.Barrier : CrossHairType.Gun);
    }

    void SetBarrierState(bool isOn)
    {
        if (player is not { } actor) return;
        if (!isOn) ShowUnblocked(actor);
        else if (actor.OnBarrier) crossHairComp.SetCrossState(CrossHairType.Barrier);
    }

    void ShowUnblocked(CharacterActor actor)
    {
        var weapon = actor.m_WeaponsManger?.GetActiveWeapon();
        if (weapon != null && actor.IsAim)
        {
            crossHairComp.SetCrossState(CrossHairType.Aim);
            EventCenter.fire(Events.SET_SCOPE_ACTIVE, true);
        }
        else crossHairComp.SetCrossState(weapon is { IsGun: true } ? CrossHairType.Gun : CrossHairType.Melee);
    }
}
