using Tavrin.Config;

namespace Tavrin.Character;

/// <summary>The arithmetic of health.</summary>
public static class HealthRules
{
    const int Points = 1, Percent = 2;

    /// <summary>The row for a player's n-th downing; beyond the table's end, the last one.</summary>
    public static Configs.Fall_RescueItem? RescueRow(IReadOnlyDictionary<int, Configs.Fall_RescueItem> table, int weakCount)
    {
        if (weakCount <= table.Count) return table.GetValueOrDefault(weakCount);
        for (var key = weakCount; key >= 0; key--)
        {
            if (table.TryGetValue(key, out var row)) return row;
        }
        return null;
    }

    /// <summary>What a buff gives, or takes if its amount is negative.</summary>
    /// <param name="health">Before it.</param>
    /// <param name="maxHealth">The greatest health.</param>
    /// <param name="values">1 for points or 2 for percent, the amount, and the percentage up to which it heals.</param>
    public static int ChangeByBuff(float health, float maxHealth, string[]? values)
    {
        if (values is not [var kind, var amount, var limit, ..]) return 0;
        var change = (int)Number(kind) switch
        {
            Points => Number(amount),
            Percent => maxHealth * Number(amount) / 100,
            _ => 0,
        };
        // Rounded, since 60 % of 100 is a little more than 60 in floats, and would heal to 61.
        if (change > 0) change = Math.Clamp(MathF.Round(maxHealth * Number(limit) / 100 - health, 3), 0, change);
        return (int)MathF.Ceiling(change);
    }

    /// <summary>Extra health that is gained comes filled. Its loss takes only what no longer fits, and kills nobody.</summary>
    public static int HealthAfterExtraChange(int health, int change, int newCap)
    {
        if (health < 1) return health;
        return change >= 0 ? health + change : Math.Max(1, Math.Min(health, newCap));
    }

    static float Number(string text) => NumberCell.OrZero<float>(text);
}
