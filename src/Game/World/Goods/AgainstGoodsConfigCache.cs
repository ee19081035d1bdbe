using Tavrin.Config;

namespace Tavrin.World;

/// <summary>What the tables say of the goods of Against.</summary>
// Shell: the weights and the rest of MPConfig.
public static class AgainstGoodsConfigCache
{
    const int HighendWeaponAmmoRow = 6;

    /// <summary>How many magazines' worth a high-level weapon comes with.</summary>
    public static int HighendWeaponAmmo => int.TryParse(Configs.MPConfig.GetValueOrDefault(HighendWeaponAmmoRow)?.Para.Split('|')[0], out var factor) ? factor : 0;
}
