using Tavrin.Config;

namespace Tavrin.Battle;

// Shell: delete this file when the damage rules come.
public static partial class CommonTool
{
    public static float GetGunDamage(Configs.WeaponItem weapon, float distance) => weapon.Damage;
}
