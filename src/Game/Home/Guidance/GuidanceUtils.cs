using Tavrin.App;
using Tavrin.Config;

namespace Tavrin.Home;

/// <summary>The rules that tell the hints apart.</summary>
public static class GuidanceUtils
{
    static readonly GuideType[] byImportance =
        [GuideType.EnergyCharge, GuideType.RescueOp, GuideType.Rescue, GuideType.Fire, GuideType.UseItem, GuideType.Explore, GuideType.Shrink, GuideType.PickupBox, GuideType.Pickup, GuideType.ChangeWeapon];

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

    /// <summary>Whether the hint on the screen makes room for one that is asked for. Nothing else tells how to use the sword, and it is drawn in the middle of a fight.</summary>
    public static bool GivesWay(GuideType standing, GuideType next) => next == GuideType.EnergyCharge && standing != next;

    /// <summary>Of several that wait, the first in this order comes next.</summary>
    public static int Rank(GuideType type) => Array.IndexOf(byImportance, type) is >= 0 and var rank ? rank : byImportance.Length;

    /// <summary>It is asked for again for as long as it is of use, or only then: it does not wait.</summary>
    public static bool IsForTheMoment(GuideType type) =>
        type is GuideType.Rotate or GuideType.GetOffWeapon or GuideType.Kill or GuideType.Shrink or GuideType.KilledBox or GuideType.OilDrum or GuideType.BananaTree or GuideType.ActiveSkill;

    /// <summary>Once followed, it never comes back on this machine.</summary>
    public static bool IsOnceAppearType(GuideType type) => type is GuideType.Move or GuideType.Rotate;

    /// <summary>It asks for nothing but to be read.</summary>
    public static bool IsTimerWaitType(GuideType type) => type is GuideType.Explore or GuideType.Shrink or GuideType.Kill;
}
