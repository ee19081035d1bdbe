/*
 * Low and Medium share effects tier 1; VeryHigh gives 3.
 */
namespace Tavrin.Render;

public enum VFXQualityLevel
{
    Low = 0,
    Medium = 1,
    High = 2,
    VeryHigh = 3,
}
