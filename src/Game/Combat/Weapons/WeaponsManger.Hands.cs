namespace Tavrin.Combat;

public sealed partial class WeaponsManger
{
    /// <summary>
    /// Moves a gun to the other hand during a reload. The animation may outlast the reload, so a gun that has meanwhile
    /// been put away, or raised to the eye, stays where it is.
    /// </summary>
    public void PassToHand(WeaponController gun, bool isRight)
    {
        var isAtEye = m_Actor.IsAim && m_Actor.IsLocalPlayer;
        if (gun == GetActiveWeapon() && !isAtEye) gun.SwitchRoot(isRight ? WeaponRoot : WeaponLeftRoot, isRight);
    }
}
