using Tavrin.App;
using Tavrin.Character;

namespace Tavrin.Combat;

// What follows a shot: the bolt, or a reload.
public sealed partial class WeaponsManger
{
    /// <summary>The count of a stack of ammunition that never ends.</summary>
    const int UnlimitedRounds = -1;

    public bool CanReload() => GetActiveWeapon() is { } weapon && CanReload(weapon);

    /// <summary>The gun has room, and the bag has its ammunition.</summary>
    public bool CanReload(WeaponController weapon)
    {
        var owner = m_Actor.Core.CharDataOwner;
        var capacity = weapon.Magazine + m_ItemParts.GetAdditiveMagazine(weapon) + owner.GetWeaponExtraClip(weapon.weaponType);
        if (weapon.CurAmmo >= capacity) return false;
        var ammoId = weapon.GetAmmoId();
        for (var i = 0; i < owner.bagItemData.Count; i++)
        {
            if (owner.bagItemData[i].ItemID == ammoId) return owner.bagItemData[i].Count >= UnlimitedRounds;
        }
        return false;
    }

    /// <summary>Works the bolt or reloads the empty gun. A sniper who still holds the trigger keeps his view until he lets go.</summary>
    public void OnShootOverHandler(WeaponController weapon)
    {
        var hasBolt = weapon.CurFireType == FireMode.plug;
        if (hasBolt && m_Actor.IsAim && Rig is { IsFireDown: true } rig) rig.NeedManualReload = true;
        else if (hasBolt || !weapon.HasAmmo()) ChamberRound(weapon);
    }

    /// <summary>The sniper has let go of the trigger.</summary>
    public void ValidSniperShoot()
    {
        if (GetActiveWeapon() is { CurFireType: FireMode.plug } weapon) ChamberRound(weapon);
    }

    public void OnSniperShoot()
    {
        if (m_Actor.AgentState == AgentActionFactory.AgentState.Idle) EventCenter.targetFire(m_Actor, Events.ACTION_MANUALRELOAD);
    }

    void ChamberRound(WeaponController weapon)
    {
        if (weapon.HasAmmo()) OnSniperShoot();
        else if (CanReload(weapon)) EventCenter.targetFire(m_Actor, Events.ACTION_RELOAD);
    }
}
