using Tavrin.Combat;

namespace Tavrin.Character;

/// <summary>How a gun is reloaded, before parts and skills shorten the time.</summary>
public readonly record struct ReloadChoice(float Seconds, ReloadAnimType Animation)
{
    public bool IsOneByOne => Animation == ReloadAnimType.Single;

    public static ReloadChoice For(WeaponController gun) => (gun.reloadType, gun.CurAmmo > 0) switch
    {
        (ReloadType.Single, _) or (ReloadType.Blend, true) => new(gun.SingleReloadTime, ReloadAnimType.Single),
        (ReloadType.Normal, true) => new(gun.QuickReloadTime, ReloadAnimType.Quick),
        _ => new(gun.ReloadTime, ReloadAnimType.Normal),
    };
}
