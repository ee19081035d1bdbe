using System.Numerics;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Combat;

/// <summary>How a gun's cone of fire grows and shrinks, and where a pellet flies in it. Spreads are half-angles in degrees.</summary>
public static class SpreadRules
{
    /// <summary>The spread of a gun that has not fired for a while.</summary>
    public static float AtRest(Configs.WeaponItem gun, ESight sight) => sight switch
    {
        ESight.Hip => gun.AccRange_Base,
        ESight.Magnified => gun.ScopeAccRange_Base,
        _ => gun.ScopeAccRange_Base * gun.ScopeIronRate,
    };

    /// <param name="shots">The shot counter, this shot included.</param>
    public static float AfterShot(Configs.WeaponItem gun, ESight sight, float spread, float shots)
    {
        if (shots <= 1) return AtRest(gun, sight);
        if (sight == ESight.Magnified) return Limit(spread + shots * gun.ScopeAccAdd1 + gun.ScopeAccAdd2, gun.ScopeAccRange_Base, gun.ScopeAccRange_Max);
        var fromHip = Limit(spread + shots * gun.AccAdd1 + gun.AccAdd2, gun.AccRange_Base, gun.AccRange_Max);
        return sight == ESight.Iron ? fromHip * gun.ScopeIronRate : fromHip;
    }

    /// <summary>One step of the way back to rest: the further the shot counter has fallen from its peak, the longer the step.</summary>
    public static float TowardRest(Configs.WeaponItem gun, ESight sight, float spread, float shots, float peakShots)
    {
        if (shots <= 0) return AtRest(gun, sight);
        if (peakShots == 0) return spread;
        var goal = sight == ESight.Iron ? gun.AccRange_Base * gun.ScopeIronRate : AtRest(gun, sight);
        return Maths.Lerp(spread, goal, 1 - shots / peakShots);
    }

    /// <summary>The way of a pellet. A sample outside the cone moves to its upper edge.</summary>
    /// <param name="sample">To the right and upward, each from −1 to 1.</param>
    public static Vector3 PelletDirection(Quaternion aim, float spread, Vector2 sample)
    {
        if (sample.LengthSquared() > 1) sample.Y = MathF.Sqrt(MathF.Max(0, 1 - sample.X * sample.X));
        var yaw = Maths.AngleAxis(sample.X * spread, Vector3.UnitY);
        var rise = Maths.AngleAxis(-sample.Y * spread, Vector3.UnitX);
        var inCone = Vector3.Transform(Vector3.Transform(Vector3.UnitZ, yaw), rise);
        return Maths.Normalize(Vector3.Transform(inCone, aim));
    }

    /// <summary>The entry of a recoil pattern that a shot moves the aim to; below 1 when the pattern has no step.</summary>
    public static int RecoilIndex(float shots, int patternLength) => Math.Min(Math.Max((int)MathF.Ceiling(shots), 1), patternLength - 1);

    static float Limit(float value, float least, float most) => MathF.Max(least, MathF.Min(value, most));
}
