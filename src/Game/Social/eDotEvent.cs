namespace Tavrin.Social;

/// <summary>What the analytics service counts, named as there.</summary>
public enum eDotEvent
{
    clearance,
}
