namespace Tavrin.Buffs;

/// <summary>The poison hurts him less by the percentage of value2.</summary>
public sealed class BufferchangePosionAreaDamage : LastingEffect
{
    protected override void Apply(int sign) => Data.ChangePosionDamageRate(sign * BuffValues.Share(value2));
}
