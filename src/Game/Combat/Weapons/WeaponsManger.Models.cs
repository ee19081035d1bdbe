using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Combat;

// Where the models hang, and what a shot shows.
public sealed partial class WeaponsManger
{
    /// <summary>An aimed gun stands in the camera of the world, which draws the shell: from its breech that would fill the view.</summary>
    static readonly Vector3 aimedShellOffset = new(0.08f, -0.3f, 0.8f);

    SceneObject? shellVFX;
    ParticleSystem? shellParticleSys;

    /// <summary>Puts the weapon in hand before the eye, and hides the others.</summary>
    public void SwitchFPSWeapon(Transform? root)
    {
        if (GetActiveWeapon() is not { } weapon) return;
        if (weapon.m_Animator is { AnimatesUnseen: false } animator)
        {
            animator.AnimatesUnseen = true;
            animator.Rebind();
        }
        SetAlpha(1);
        SetSlotsVisible(false);
        weapon.FPSActivate(root, visible: true);
        if (GetCurWeaponScope() == ScopeType.None) weapon.SetMuzzleVisible(false);
        weapon.SetFpsLayer(true);
    }

    /// <summary>Puts the weapon back into the hand, and shows the others.</summary>
    public void SwitchTPSWeapon()
    {
        SetSlotsVisible(true);
        if (GetActiveWeapon() is not { } weapon) return;
        if (GetCurWeaponScope() == ScopeType.None) weapon.SetMuzzleVisible(true);
        RefreshWeapon(weapon);
    }

    public void SetWeaponsVisible(bool visible)
    {
        SetSlotsVisible(visible);
        ActiveGrenade?.transform?.SceneObject.SetRenderVisible(visible);
    }

    /// <summary>Draws the tracer of the weapon in hand.</summary>
    public void OnPlayBulletHandler(Vector3 hitPoint) => GetActiveWeapon()?.PlayBallisticEffect(hitPoint);

    /// <summary>Fades the carried weapons with a body that the camera has come near to. Call it every frame while they are faded.</summary>
    public void SetAlpha(float alpha) => fade.SetAlpha(alpha);

    /// <summary>Throws a shell out. A gun with a bolt does so only when that is worked: <paramref name="force"/>.</summary>
    public void OnPlayShellHandler(bool force)
    {
        if (GetActiveWeapon() is not { } gun || (gun.CurFireType == FireMode.plug && !force)) return;
        if (!shellVFX.IsAlive())
        {
            shellVFX = BattleEffectManager.PlayVFXWithOutSetting(BATTLE_EFFECT.SHELL_VFX);
            shellParticleSys = shellVFX?.GetInChildren<ParticleSystem>();
        }
        if (shellVFX == null || shellParticleSys == null) return;
        var place = force && WeaponRoot.IsAlive() ? (gun.MuzzlePosition + WeaponRoot.Position) / 2 : gun.MuzzlePosition;
        if (gun.IsBeforeEye && gun.MuzzlePoint.IsAlive()) place = AimedShellPlace(gun.MuzzlePoint);
        shellVFX.Transform.SetPositionAndRotation(place, Maths.LookRotation(m_Actor.Transform.Right));
        shellParticleSys.Play();
    }

    /// <summary>Behind a magnifying scope as far out as that brings things near, or a shell looks like a barrel; and beside the lens.</summary>
    Vector3 AimedShellPlace(Transform muzzle)
    {
        const float BesideLensMetres = 0.6f;
        var place = muzzle.Position + muzzle.TransformDirection(aimedShellOffset);
        var magnification = m_ItemParts.Magnification;
        if (magnification <= 1 || m_Actor.playerController?.m_FpCamera?.Transform is not { } eye) return place;
        return place + eye.Forward * (Vector3.Dot(place - eye.Position, eye.Forward) * (magnification - 1)) + eye.Right * BesideLensMetres;
    }

    void SetSlotsVisible(bool visible)
    {
        foreach (var weapon in m_WeaponSlots) weapon?.SetRenderVisible(visible);
    }

    /// <summary>Hangs a weapon where its record says, if he still has it.</summary>
    public void RefreshWeapon(WeaponController weapon)
    {
        if (GetWeaponAtSlotIndex(weapon.WeaponIndex) != weapon) return;
        weapon.ResetAnimator();
        weapon.SetFpsLayer(false);
        if (weapon.isActive)
        {
            activeWeaponIndex = weapon.WeaponIndex;
            weapon.Activate(weapon.IsBowSpecialType() ? WeaponLeftRoot : WeaponRoot, visible: true);
        }
        else if (weapon.weaponPos == WeaponPos.Main)
        {
            var isDown = m_Actor.Core.StateComp.CurStateType == EStateType.FallDown;
            weapon.DeActivate(HolsterOf(weapon), visible: !isDown && !m_Actor.NearWall && !m_Actor.IsAim);
        }
        else
        {
            weapon.Disabled(ItemRoot, visible: false);
        }
        if (weapon.IsBowSpecialType()) SpecialWeaponHandler(weapon);
    }

    /// <summary>The camera has left his body. What was put on his back meanwhile is still hidden.</summary>
    public void ShowHolsters()
    {
        foreach (var weapon in m_WeaponSlots)
            if (weapon is { isActive: false }) RefreshWeapon(weapon);
    }

    Transform? HolsterOf(WeaponController weapon) => weapon.MainWeaponPos == BagNoWeaponType.WEAPON_RIGHT ? WeaponBackRight : WeaponBackLeft;
}
