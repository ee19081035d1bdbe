namespace Tavrin.Buffs;

/// <summary>The poison hurts him less by the percentage of value2.</summary>
public sealed class BufferchangePosionAreaDamage : LastingEffect
{
    float changeVal;

    public override void OnAdd() => changeVal = BuffValues.Share(value2);

    protected override void Apply(int sign) => Data.ChangePosionDamageRate(sign * changeVal);
}
