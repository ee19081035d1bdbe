using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>The levels of the poison circle, in the order of their table.</summary>
public sealed record PoisonCircleSetting(PoisonCircleLevel[] PoisonCircleLevels)
{
    public static PoisonCircleSetting Read()
    {
        if (Configs.PoisonCircleConfig.Count == 0) EngineLog.Error("PoisonCircleConfig is null");
        return new([.. Configs.PoisonCircleConfig.Values.Select(static row =>
            new PoisonCircleLevel(row.CircleRadius, row.FindPointRadius, row.PoisonSafeTime, row.CircleMoveTime, row.PoisonDamage))]);
    }
}
