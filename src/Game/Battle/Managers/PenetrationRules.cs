using Tavrin.Engine;

namespace Tavrin.Battle;

/// <summary>What piercing shots pass through.</summary>
public static class PenetrationRules
{
    static readonly string[] materials = [ETag.Wood, ETag.Stone, ETag.Wall, ETag.Metal];

    /// <param name="switches">1 where shots pass: for wood, stone, wall and metal, in this order.</param>
    public static string[] Tags(IReadOnlyList<int> switches) => [.. materials.Where((_, i) => i < switches.Count && switches[i] == 1)];
}
