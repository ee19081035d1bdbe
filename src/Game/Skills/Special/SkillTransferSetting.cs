using System.Numerics;
using Tavrin.App;
using Tavrin.Config;

namespace Tavrin.Skills;

/// <summary>The sector toward the safe area in which a transfer ends: metres, and the degrees to either side.</summary>
public readonly record struct SkillTransferSetting(int MaxDistance, int MinDistance, int Angle)
{
    /// <summary>Nearer to the goal than this, he goes past it: he would land in the portal that sends him.</summary>
    const float LeastMetres = 15;

    /// <summary>From the portal's row.</summary>
    public static SkillTransferSetting Read() => Configs.SkillRange.GetValueOrDefault(SkillPortal.RangeId)?.SkillValue is { } values
        ? new(values.ElementAtOrDefault(0), values.ElementAtOrDefault(1), values.ElementAtOrDefault(2))
        : new(MaxDistance: 100, MinDistance: 50, Angle: 30);

    /// <summary>A random point of the sector, as high as <paramref name="from"/>, and never far beyond the goal: who is safe stays safe.</summary>
    public Vector3 Draw(Vector3 from, Vector3 toward)
    {
        var degrees = float.RadiansToDegrees(MathF.Atan2(toward.Z - from.Z, toward.X - from.X));
        var metres = MathF.Max(LeastMetres, Vector3.Distance(from, toward with { Y = from.Y }));
        return CircleUtils.GetRangeRadiousAnglePoint(from, MathF.Min(MinDistance, metres), MathF.Min(MaxDistance, metres), degrees - Angle, degrees + Angle);
    }
}
