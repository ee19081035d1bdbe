using Tavrin.App;
using Tavrin.Config;

namespace Tavrin.Home;

/// <summary>The rules that tell the hints apart.</summary>
public static class GuidanceUtils
{
    public static GuiderType GetCaseGuiderType(Configs.GuidanceItem row)
    {
        if (row.Type.Length > 1) return GuiderType.Both;
        if (row.Type is not [var type]) return GuiderType.Noob;
        if ((GuiderType)type is GuiderType.Noob or GuiderType.HolyGod) return (GuiderType)type;
        Log.logError("Guidance数据表中无此Type", type);
        return GuiderType.Noob;
    }

    /// <summary>The hint for a weapon that has come into the player's hand. A rake has none, or his first gun would get no more.</summary>
    public static GuideType? GetWeaponGuideType(int weaponId) =>
        weaponId == Const.EnergySwordId ? GuideType.EnergyCharge
        : Configs.MeleeWeapon.ContainsKey(weaponId) ? null
        : GuideType.Fire;

    /// <summary>Whether the hint on the screen makes room for one that is asked for.</summary>
    public static bool GivesWay(GuideType standing, GuideType next) => next switch
    {
        // Nothing else tells how to use the sword, and it is drawn in the middle of a fight, when some hint always stands.
        GuideType.EnergyCharge => standing != next,
        // He has found what he was told to look for.
        GuideType.Fire => standing == GuideType.Explore,
        _ => false,
    };

    /// <summary>Once followed, it never comes back on this machine.</summary>
    public static bool IsOnceAppearType(GuideType type) => type is GuideType.Move or GuideType.Rotate;

    /// <summary>It asks for nothing but to be read.</summary>
    public static bool IsTimerWaitType(GuideType type) => type is GuideType.Explore or GuideType.Shrink or GuideType.Kill;
}
