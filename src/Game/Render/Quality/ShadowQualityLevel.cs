/*
 * Ranks shadows; real ones are drawn only from High upwards.
 */
namespace Tavrin.Render;

public enum ShadowQualityLevel
{
    Disabled = 0,
    Low = 1,
    Medium = 2,
    High = 3,
    VeryHigh = 4,
}
