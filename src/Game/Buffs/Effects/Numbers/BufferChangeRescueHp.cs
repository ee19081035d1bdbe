namespace Tavrin.Buffs;

/// <summary>Raises his rate for rescues by the percentage of value1.</summary>
public sealed class BufferChangeRescueHp : LastingEffect
{
    float _ChangeRate;

    public override void OnAdd() => _ChangeRate = BuffValues.Share(value1, 0);

    protected override void Apply(int sign) => Data.ChangeRescueHpRate(sign * _ChangeRate);
}
