/*
 * Sets the shader detail limit; VeryHigh alone also requests camera depth.
 */
namespace Tavrin.Render;

public enum MaterialQualityLevel
{
    Low = 0,
    Medium = 1,
    High = 2,
    VeryHigh = 3,
}
