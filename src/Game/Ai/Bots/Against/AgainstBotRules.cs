using Tavrin.Config;

namespace Tavrin.Ai;

/// <summary>How good an Against bot is.</summary>
public static class AgainstBotRules
{
    /// <summary>The key of a row of AIagainst. A draw that meets no level gives the one after the last.</summary>
    /// <param name="levels">Counted from 1. Where there are fewer weights, or fewer levels, the rest is left out.</param>
    /// <param name="weights">In percent.</param>
    /// <param name="draw">From 0 to 99.</param>
    public static int DrawLevel(IReadOnlyList<int> levels, IReadOnlyList<int> weights, int draw)
    {
        var count = Math.Min(levels.Count, weights.Count);
        var bounds = new int[count + 1];
        var sum = 0;
        foreach (var (level, weight) in levels.Zip(weights))
        {
            sum += weight;
            if (level >= 0 && level <= count) bounds[level] = sum;
        }
        for (var key = 1; key <= count; key++)
            if (bounds[key - 1] < draw && draw <= bounds[key]) return key;
        return count + 1;
    }

    /// <summary>In percent. A bot goes easy on whoever is nearly dead.</summary>
    public static int HitChance(Configs.AIagainstItem config, float targetHealth) => targetHealth > config.MercyRate ? config.HitRate : config.MercyAcc;
}
