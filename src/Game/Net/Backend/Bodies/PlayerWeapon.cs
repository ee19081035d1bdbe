namespace Tavrin.Net;

/// <summary>A player's gun, by its item id.</summary>
public sealed class PlayerWeapon
{
    public int WeaponId;
}
