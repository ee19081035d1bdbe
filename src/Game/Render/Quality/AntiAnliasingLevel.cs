/*
 * The values have gaps, so casting 1 gives no named level.
 */
namespace Tavrin.Render;

public enum AntiAnliasingLevel
{
    Disabled = 0,
    Low = 2,
    Medium = 4,
    High = 8,
}
