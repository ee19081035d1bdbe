using Tavrin.Character;
using Tavrin.Combat;

namespace Tavrin.Buffs;

/// <summary>Heals or hurts at the beginning and at each interval. Its value1 is what <see cref="HealthRules.ChangeByBuff"/> takes.</summary>
public sealed class BufferHpChange : BufferEffectBase
{
    public override void OnBeginExecute(List<object>? args) => OnIntervalExecute();

    public override void OnIntervalExecute()
    {
        var change = HealthRules.ChangeByBuff(Data.currentHealth, Data.maxHealth + Data.extraHealth, value1);
        if (change < 0) Data.TakeDamageByBuff(-change, Buff.GiverNetId);
        else if (change > 0) Data.HPModify(change, 0, BattleDamageType.None, DamagePart.Body);
    }
}
