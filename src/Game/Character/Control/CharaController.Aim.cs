using System.Collections;
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Character;

public sealed partial class CharaController
{
    const int RaiseAimSound = 95;
    const int LowerAimSound = 96;
    const float ScopeGrowSeconds = 0.233f;
    const float ScopeStartScale = 0.01f;
    const float AnswerSeconds = 0.5f;

    /// <summary>He wants to aim, as his button says. Whether he does is worked out from it in every frame.</summary>
    public bool AimState;
    /// <summary>The field of view without zoom, in degrees from the lower to the upper edge.</summary>
    public float defaultFOV = 55.348385f;

    double aimPausedUntil;
    Routine? fovCoroutine;
    Transform? curScopeTrans;

    /// <summary>He aims, or does so again once nothing keeps his sights down.</summary>
    public bool HasSightsInMind => AimState && Agent is { m_WeaponsManger: { } weapons } && weapons.CurrentCanAim();

    public bool HasScope { get; private set; }

    /// <summary>The scope that is aimed through magnifies.</summary>
    public bool HasMultipyScope { get; private set; }

    /// <summary>Sets up, or takes down, the view along a weapon's sights.</summary>
    public void SetIsAim(bool isAim, WeaponController weapon)
    {
        if (Agent is not { m_WeaponsManger: { } weapons } actor) return;
        AnnounceAim(actor, isAim);
        var fitted = weapons.m_ItemParts.GetCurWeaponSlot(WeaponPartType.Scope);
        var scopeId = fitted?.ConfigId ?? weapon.DefaultParts?.GetDefaultSlot(WeaponPartType.Scope) ?? 0;
        HasScope = scopeId != 0;
        HasMultipyScope = false;
        if (HasScope) m_Scope?.SetCurrentScope(scopeId);
        if (isAim)
        {
            PlaceWeaponCamera(weapon);
            weapon.PlayAimAnimation(HasScope);
        }

        var isBlocked = isAim && actor.OnBarrier;
        if (HasScope && !isBlocked) ShowScope(isAim, weapon, fitted);
        else m_Scope?.ScopeCam.SafeSetActive(false);
        // A scope is seen through a camera of its own.
        m_WeaponCam.SafeSetActive(isAim && !HasScope && !isBlocked);
        SetFOV(isAim ? weapons.m_ItemParts.Magnification : -1);
        EventCenter.fire(Events.MSG_AIM_OVER);
    }

    /// <summary>Turns a spectator's rig to another player.</summary>
    public void AttachToTargetActorForWatch(CharacterActor actor)
    {
        if (Agent is { IsAim: true }) ChangeAimStateForWatch(false);
        curAttachedActor = actor;
        actor.m_WeaponsManger?.SyncWeaponsController();
        m_CamControl?.Init(actor, isWatch: true);
        m_WeaponCam.SafeSetActive(true);
    }

    /// <summary>A spectator's rig lets go of its player: his gun returns to his hands, and the camera no longer fades him.</summary>
    public void StopWatching()
    {
        if (Agent.IsAlive() && Agent.IsAim) ChangeAimStateForWatch(false);
        curAttachedActor = null;
        m_CamControl?.Init(null, isWatch: true);
    }

    /// <summary>Shows the aimed or the usual view without telling the server. A dead man's gun is gone before his sights are lowered.</summary>
    public void ChangeAimStateForWatch(bool isAim)
    {
        if (Agent is not { } actor || m_CamControl == null) return;
        var weapons = actor.ClientHasLoadOver ? actor.m_WeaponsManger : null;
        var gun = weapons?.GetActiveWeapon() is { IsGun: true } weapon && !weapon.IsBowSpecialType() ? weapon : null;
        if (gun == null && (isAim || !actor.IsAim)) return;
        if (isAim) m_CamControl.changeToFpp();
        else m_CamControl.changeToTpp();
        if (gun != null) PlaceWeapon(weapons!, isAim);
        ShowBodyForAim(actor, m_CamControl, isAim);
        if (gun != null) SetIsAim(isAim, gun);
        else OffAim(actor);
    }

    /// <summary>
    /// Lowers the sights until the server has answered. What the player has just asked for ends the aim, and until then
    /// nothing else would keep it from coming back.
    /// </summary>
    public void PauseAim(float seconds = AnswerSeconds)
    {
        aimPausedUntil = Time.Now + seconds;
        FollowAim();
    }

    /// <summary>The server has answered, and what he does now keeps them down by itself.</summary>
    public void EndAimPause() => aimPausedUntil = 0;

    /// <summary>Raises or lowers the sights when what he wants and what he can do now say so. Nothing else raises them.</summary>
    public void FollowAim()
    {
        if (!DrivesLocalHuman || Agent is not { } actor) return;
        var wants = AimState || m_Weapon is { HoldsSights: true };
        if ((wants && CanAim(actor)) == actor.IsAim) return;
        var wish = AimState;
        EventCenter.fire(Events.AimBtnClick);
        AimState = wish;
    }

    bool CanAim(CharacterActor actor) =>
        actor is { ChangeWeapon: false, IsJumping: false, m_WeaponsManger: { } weapons }
        && weapons.CurrentCanAim()
        && AgentActionFactory.CanAim(actor.AgentState)
        && (actor.PoseState != eActorState.Prone || actor.IsStandingStill)
        && Time.Now >= aimPausedUntil
        && AgentProxy is not { HasLootToTake: true };

    /// <summary>The sights go up or down, whoever has asked for it.</summary>
    void OnAimHandler()
    {
        if (m_CamControl == null || Agent is not { } actor) return;
        var isAim = !actor.IsAim;
        if (isAim && actor.m_WeaponsManger?.CurrentCanAim() != true) return;
        AimState = isAim;
        m_CamControl.SwitchAim(isFromEyes: isAim);
        ShowBodyForAim(actor, m_CamControl, isAim);
        SetWeaponControllerAim(actor, isAim);
        if (!isAim) OnPlugHandler();
    }

    static void ShowBodyForAim(CharacterActor actor, CameraController camera, bool isAim)
    {
        actor.SetRenderable(!isAim);
        if (isAim) camera.StopFreeViewDirectly();
        else camera.ResetRenderState(true);
    }

    void SetWeaponControllerAim(CharacterActor actor, bool isAim)
    {
        if (actor.m_WeaponsManger is not { } weapons || weapons.GetActiveWeapon() is not { } weapon || weapon.IsNoAimWeaponType())
        {
            if (!isAim) OffAim(actor);
            return;
        }
        SetIsAim(isAim, weapon);
        actor.Core.ItemNetComp.Cmd_SwitchAimState(actor.NetId, weapon.weaponType, isAim);
        PlaceWeapon(weapons, isAim);
        AudioMgr.instance?.PlayAudio(isAim ? RaiseAimSound : LowerAimSound);
    }

    void PlaceWeapon(WeaponsManger weapons, bool isAim)
    {
        if (!isAim) weapons.SwitchTPSWeapon();
        else if (m_WpNode != null) weapons.SwitchFPSWeapon(m_WpNode);
    }

    /// <summary>The aim ends, and there is no gun in hand.</summary>
    void OffAim(CharacterActor actor)
    {
        AnnounceAim(actor, false);
        if (HasScope) m_Scope?.OnAim(isAim: false, m_WeaponCam?.Transform);
        HasScope = HasMultipyScope = false;
        m_WeaponCam.SafeSetActive(false);
        SetFOV(-1);
        EventCenter.fire(Events.MSG_AIM_OVER);
    }

    void AnnounceAim(CharacterActor actor, bool isAim)
    {
        EventCenter.fire(Events.UpdateAimState, isAim);
        actor.SetIsAim(isAim);
        // A spectator's ears go with this rig from one player to the next.
        if (!IsWatch) ListenFrom(actor);
    }

    void PlaceWeaponCamera(WeaponController weapon)
    {
        if (m_WeaponCam == null) return;
        m_WeaponCam.FieldOfView = weapon.Row.IronSightFov;
        m_WeaponCam.Transform.LocalPosition = weapon.Row.IronSightPosition.GetVector3();
        m_WeaponCam.Transform.LocalEuler = weapon.Row.IronSightRotation.GetVector3();
    }

    void ShowScope(bool isAim, WeaponController weapon, SlotController? fitted)
    {
        if (m_Scope == null || m_WpNode == null) return;
        if (isAim) m_Scope.SetFPSNodeOffset(m_WpNode);
        if (fitted != null) fitted.SetScopeLayer(isAim);
        else weapon.SetDefaultScope(isAim);
        curScopeTrans = fitted != null ? fitted.transform : weapon.GetDefaultScope();
        m_Scope.OnAim(isAim, m_WeaponCam?.Transform);
        HasMultipyScope = CommonTool.IsMultipyScope(m_Scope.CurrentType);
        SetScopeScale(isAim);
    }

    void SetScopeScale(bool isAim)
    {
        if (!curScopeTrans.IsAlive()) return;
        Tweens.Kill(curScopeTrans);
        curScopeTrans.LocalScale = new Vector3(isAim ? ScopeStartScale : 1);
        if (isAim) Tweens.Scale(curScopeTrans, Vector3.One, ScopeGrowSeconds).SetEase(EEase.OutCubic);
    }

    /// <summary>Zooms to a magnification. A negative one ends the zoom at once.</summary>
    void SetFOV(float magnification)
    {
        StopRoutine(fovCoroutine);
        if (m_FpCamera == null) return;
        if (magnification <= 0) m_FpCamera.FieldOfView = defaultFOV;
        else
        {
            var target = 2 * MathF.Atan(MathF.Tan(defaultFOV / 2 * Maths.ToRadians) / magnification) * Maths.ToDegrees;
            fovCoroutine = StartRoutine(Zoom(m_FpCamera, target, Agent?.m_WeaponsManger?.m_ItemParts.GetCurScopeTime() ?? 0));
        }
    }

    /// <summary>Most of a short zoom happens in its first frame: the share that is left is t² / T.</summary>
    static IEnumerator Zoom(Camera camera, float target, float seconds)
    {
        var start = camera.FieldOfView;
        for (var left = seconds - Time.Delta; left > 0; left -= Time.Delta)
        {
            camera.FieldOfView = Maths.Lerp(target, start, left * left / seconds);
            yield return null;
        }
        camera.FieldOfView = target;
    }

    void OnScopeStateChanged(bool isOn)
    {
        if (m_Scope?.ScopeCam is { } camera && (HasScope || !isOn)) camera.Enabled = isOn;
    }
}
