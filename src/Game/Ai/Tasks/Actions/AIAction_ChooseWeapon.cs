using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Leaves a gun that has no ammunition or is forbidden for one that has some, else for a melee weapon, else for the fists.</summary>
public sealed class AIAction_ChooseWeapon : AIActionBase
{
    protected override void OnStart()
    {
        base.OnStart();
        if (actor.ChangeWeapon || actor.m_WeaponsManger is not { } weapons) return;
        var inHand = weapons.GetActiveWeapon();
        if (CanShoot(inHand)) return;
        var best = Array.Find(weapons.m_WeaponSlots, CanShoot) ?? weapons.GetMeleeWeapon();
        // Asking for what is in hand puts it away.
        if (best != inHand) weapons.SwitchWeapon_Req((best ?? inHand!).WeaponIndex);
    }

    protected override ETaskStatus OnUpdate() => RunningUntil(!actor.ChangeWeapon);

    bool CanShoot(WeaponController? weapon) =>
        weapon is { IsGun: true } && !actor.Core.CharDataOwner.checkWeaponUnuseType(weapon.weaponType) && (weapon.HasAmmo() || actor.m_WeaponsManger!.CanReload(weapon));
}
