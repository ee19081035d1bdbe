/*
 * The numbers go unchanged to the engine's texture limit.
 */
namespace Tavrin.Render;

public enum TextureQualityLevel
{
    FullRes = 0,
    HalfRes = 1,
    QuarterRes = 2,
    EighthRes = 3,
}
