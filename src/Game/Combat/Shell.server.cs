using Tavrin.Config;

namespace Tavrin.Combat;

// Shell: what the player's components ask of the weapons. Delete this file when the real classes come.
public enum CurWeaponType { Riot, Melee, Gun, Grenade }

public sealed partial class WeaponController
{
    public WeaponType weaponType;
}

public sealed partial class WeaponsManger
{
    public CurWeaponType CurWeaponType { get; set; }
    public void SwitchWeapon_Req(int index) { }
    public void GetOffCurWeapon_Req() { }
}
