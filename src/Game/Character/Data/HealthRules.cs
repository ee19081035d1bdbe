using Tavrin.Config;

namespace Tavrin.Character;

/// <summary>The arithmetic of health.</summary>
public static class HealthRules
{
    /// <summary>A healing buff whose first value is this gives points; any other gives a percentage of the greatest health.</summary>
    const int HealsPoints = 1;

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

    /// <summary>Health after a healing buff with the values kind, amount, and limit in percent.</summary>
    public static int HealthAfterHealing(float health, float maxHealth, string[]? values)
    {
        if (values is not [var kind, var amount, var limit, ..]) return (int)health;
        var gain = Number(kind) == HealsPoints ? Number(amount) : maxHealth * Number(amount) / 100;
        return (int)Math.Min(health + gain, maxHealth * Number(limit) / 100);
    }

    /// <summary>Extra health that is gained comes filled. Its loss takes only what no longer fits, and kills nobody.</summary>
    public static int HealthAfterExtraChange(int health, int change, int newCap)
    {
        if (health < 1) return health;
        return change >= 0 ? health + change : Math.Max(1, Math.Min(health, newCap));
    }

    static float Number(string text) => NumberCell.OrZero<float>(text);
}
