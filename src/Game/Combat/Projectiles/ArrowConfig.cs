using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Combat;

/// <summary>How arrows fly.</summary>
/// <param name="NoGravityRate">The part of the bow's range that a fully drawn arrow flies straight.</param>
public readonly record struct ArrowConfig(float DamageRadius, float MinSpeed, float MaxSpeed, float Gravity, float NoGravityRate)
{
    const int Row = 55;
    /// <summary>A full draw flies straight this many times as far as none.</summary>
    const float FullDrawReach = 50;
    /// <summary>It then falls this many times as fast.</summary>
    const float maxGravityRate = 3;

    public static ArrowConfig Read() =>
        BattleConfigUtils.GetBattleConfigFloat(Row) is [_, var radius, _, var slowest, var fastest, var gravity, var straight, ..]
            ? new(radius, slowest, fastest, gravity, straight)
            : default;

    /// <summary>The part of the full straight flight that an arrow has.</summary>
    /// <param name="draw">From 0 to 1; more counts as 1.</param>
    public static float StraightPart(float draw) => MathF.Pow(FullDrawReach, Maths.Clamp01(draw) - 1);

    public float SpeedAt(float draw) => Maths.Lerp(MinSpeed, MaxSpeed, draw);

    public float GravityAt(float draw) => Gravity * Maths.Lerp(1, maxGravityRate, StraightPart(draw));
}
