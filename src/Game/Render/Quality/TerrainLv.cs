namespace Tavrin.Render;

/// <summary>Low ground is seen from the air, high ground on foot.</summary>
public enum TerrainLv
{
    Low = 0,
    High = 1,
}
