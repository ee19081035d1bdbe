using Tavrin.Config;

namespace Tavrin.World;

/// <summary>What the tables say of the goods of Against.</summary>
// Shell: the weights and the rest of MPConfig.
public static class AgainstGoodsConfigCache
{
    const int HighendWeaponAmmoRow = 6;
    const int RespawnTimeRow = 14;
    const int DeadGazeSwitchRow = 27;
    const int InvulnerableDurationRow = 28;
    const int RespawnArmorRow = 29;
    const int MoveInteruptRow = 31;

    /// <summary>How many magazines' worth a high-level weapon comes with.</summary>
    public static int HighendWeaponAmmo => First(HighendWeaponAmmoRow);

    /// <summary>Milliseconds from a death to the respawn.</summary>
    public static int RespawnTime => First(RespawnTimeRow);

    /// <summary>1 where the dead look at their killers.</summary>
    public static int DeadGazeSwitch => First(DeadGazeSwitchRow);

    /// <summary>The most seconds of invincibility after a respawn.</summary>
    public static int InvulnerableDuration => First(InvulnerableDurationRow);

    /// <summary>What every player is given to wear.</summary>
    public static int[] RespawnArmor => Numbers(RespawnArmorRow);

    /// <summary>The metres of walking that end the invincibility.</summary>
    public static int MoveInterupt => First(MoveInteruptRow);

    static int First(int row) => Numbers(row).FirstOrDefault();

    static int[] Numbers(int row) =>
        Array.ConvertAll(Configs.MPConfig.GetValueOrDefault(row)?.Para.Split('|') ?? [], static text => int.TryParse(text, out var number) ? number : 0);
}
