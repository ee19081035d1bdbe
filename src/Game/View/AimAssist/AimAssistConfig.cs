using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.View;

/// <summary>The reach and strength of the aim assist. Distances are metres, radii are pixels of the screen.</summary>
public sealed record AimAssistConfig
{
    const int AutoaimRow = 1;
    const int NameTagRow = 35;

    public float MaxDistance { get; init; } = 80;

    public float MinDistance { get; init; } = 5;

    /// <summary>The lock's radius at the least distance.</summary>
    public float MaxRadius { get; init; } = 300;

    /// <summary>The lock's radius at the greatest distance.</summary>
    public float MinRadius { get; init; } = 40;

    /// <summary>How much farther the lock reaches while aiming: without magnification, and with each scope.</summary>
    public (float X1, float X2, float X4, float X8) AimedReach { get; init; } = (1, 1, 1, 1);

    /// <summary>The share of the way to the target that the view is turned.</summary>
    public float Strength { get; init; } = 1;

    /// <summary>In Against, an enemy whose head is this near to the crosshair is named. In canvas units: a fine screen has many more pixels to a figure.</summary>
    public float NameTagRadius { get; init; }

    public static AimAssistConfig Read()
    {
        var config = new AimAssistConfig { NameTagRadius = AgainstBattleConfigUtils.GetConfigIntArray(NameTagRow)?[0] ?? 0 };
        if (!Configs.Autoaim.TryGetValue(AutoaimRow, out var row)) return config;
        return config with
        {
            MaxDistance = row.MaxDistance,
            MinDistance = row.MinDistance,
            MaxRadius = row.MaxRadius,
            MinRadius = row.MinRadius,
            AimedReach = (row.X1, row.X2, row.X4, row.X8),
            Strength = row.Percentage / 100f,
        };
    }

    /// <summary>How far away a target can be locked.</summary>
    public float Reach(bool isAiming, ScopeType scope) => MaxDistance * scope switch
    {
        _ when !isAiming => 1,
        ScopeType.Scope2x => AimedReach.X2,
        ScopeType.Scope4x => AimedReach.X4,
        ScopeType.Scope8x => AimedReach.X8,
        _ => AimedReach.X1,
    };

    /// <summary>How far from the crosshair a target at this distance is locked.</summary>
    public float Radius(float metres, float reach) => Maths.Lerp(MaxRadius, MinRadius, Maths.InverseLerp(MinDistance, reach, metres));
}
