using Tavrin.App;
using Tavrin.Character;

namespace Tavrin.Combat;

// What follows a shot: the bolt, or a reload.
public sealed partial class WeaponsManger
{
    public bool CanReload() => GetActiveWeapon() is { } weapon && CanReload(weapon);

    /// <summary>The gun has room, and the bag has its ammunition.</summary>
    public bool CanReload(WeaponController weapon) =>
        weapon.CurAmmo < FittedParts.MagazineSize(m_Actor.Core, weapon) && m_Actor.Core.ItemNetComp.GetAmmo(weapon.ConfigId) != 0;

    /// <summary>
    /// Works the bolt or reloads the empty gun. A sniper who still holds the trigger keeps his view until he lets go, unless
    /// that is the next press already, which needs the bolt.
    /// </summary>
    public void OnShootOverHandler(WeaponController weapon)
    {
        var hasBolt = weapon.CurFireType == FireMode.plug;
        if (hasBolt && m_Actor.IsAim && Rig is { IsFireDown: true, m_Weapon: { HoldsSights: false, AwaitsShot: false } } rig) rig.NeedManualReload = true;
        else if (hasBolt || !weapon.HasAmmo()) ChamberRound(weapon);
    }

    /// <summary>The sniper has let go of the trigger. Nobody works the bolt of a gun that he is putting away.</summary>
    public void ValidSniperShoot()
    {
        if (!IsSwitching && GetActiveWeapon() is { CurFireType: FireMode.plug } weapon) ChamberRound(weapon);
    }

    void OnSniperShoot()
    {
        if (m_Actor.AgentState == AgentActionFactory.AgentState.Idle) EventCenter.targetFire(m_Actor, Events.ACTION_MANUALRELOAD);
    }

    void ChamberRound(WeaponController weapon)
    {
        if (weapon.HasAmmo()) OnSniperShoot();
        else ReloadByItself();
    }

    /// <summary>
    /// Loads the gun in hand without having been asked. So it breaks off nothing that he has begun, as a bandage, and waits
    /// for a gun that is about to leave his hand until that comes back.
    /// </summary>
    public void ReloadByItself()
    {
        if (m_Actor.ChangeWeapon || AgentActionFactory.EndsWithFire(m_Actor.AgentState) || !CanReload()) return;
        Rig?.PauseAim();
        EventCenter.targetFire(m_Actor, Events.ACTION_RELOAD);
    }
}
