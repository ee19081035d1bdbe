using Tavrin.Combat;

namespace Tavrin.Buffs;

/// <summary>Heals or hurts at the beginning and at each interval. Its value1 is: 1 for points or 2 for percent, the amount, and the percentage up to which it heals.</summary>
public sealed class BufferHpChange : BufferEffectBase
{
    const int Points = 1, Percent = 2;

    float recHpVal, recHpMaxPercent;

    int TotalHealth => Data.maxHealth + Data.extraHealth;

    public override void OnAdd()
    {
        if (value1 is not [var mode, var amount, var limit]) return;
        recHpVal = BuffValues.Whole(mode) switch
        {
            Points => BuffValues.Number(amount),
            Percent => BuffValues.Number(amount) * TotalHealth / 100,
            _ => 0,
        };
        recHpMaxPercent = BuffValues.Share(limit);
    }

    public override void OnBeginExecute(List<object>? args) => OnIntervalExecute();

    public override void OnIntervalExecute()
    {
        // Rounded, since 60 % of 100 is a little more than 60 in floats, and would heal to 61.
        var room = MathF.Round(recHpMaxPercent * TotalHealth, 3) - Data.currentHealth;
        var change = recHpVal > 0 ? Math.Clamp(room, 0, recHpVal) : recHpVal;
        if (change != 0) Data.HPModify((int)MathF.Ceiling(change), 0, BattleDamageType.None, DamagePart.Body);
    }
}
