namespace Tavrin.Home;

/// <summary>The kind of a suite.</summary>
public enum EHomeLandQuickType
{
    /// <summary>A work bench of <c>Type</c> 1.</summary>
    process = 1,
    /// <summary>Any other work bench.</summary>
    fusion = 2,
    /// <summary>Furniture, and the house itself.</summary>
    build = 3,
}
