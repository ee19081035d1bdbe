using Tavrin.Combat;
using Tavrin.Config;

namespace Tavrin.Character;

/// <summary>How a gun is reloaded. <paramref name="Seconds"/> are those of one cartridge where they are loaded singly.</summary>
public readonly record struct ReloadPlan(float Seconds, ReloadAnimType Animation)
{
    public bool IsSingle => Animation == ReloadAnimType.Single;

    /// <param name="gun">The gun's row.</param>
    /// <param name="rounds">What is still in it.</param>
    /// <param name="timeRate">The factor of its parts and its owner's buffs.</param>
    public static ReloadPlan For(Configs.WeaponItem gun, int rounds, float timeRate)
    {
        var (seconds, animation) = ((ReloadType)gun.ReloadType, rounds) switch
        {
            (ReloadType.Single, _) or (ReloadType.Blend, > 0) => (gun.SpecialReloadTime, ReloadAnimType.Single),
            (_, > 0) => (gun.BattleReloadTime, ReloadAnimType.Quick),
            _ => (gun.ReloadTime, ReloadAnimType.Normal),
        };
        return new ReloadPlan(Math.Max(0, seconds * timeRate), animation);
    }

    /// <summary>Until the first cartridge of a gun that takes them singly. Quick hands open it faster, too.</summary>
    /// <param name="gun">The gun's row.</param>
    /// <param name="secondsOfOne">Those that one cartridge takes him.</param>
    public static float OpeningSeconds(Configs.WeaponItem gun, float secondsOfOne) =>
        gun.SpecialReloadTime > 0 ? gun.MagOut * secondsOfOne / gun.SpecialReloadTime : gun.MagOut;
}
