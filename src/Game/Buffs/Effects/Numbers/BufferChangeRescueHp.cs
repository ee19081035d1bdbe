namespace Tavrin.Buffs;

/// <summary>Raises his rate for rescues by the percentage of value1.</summary>
public sealed class BufferChangeRescueHp : LastingEffect
{
    protected override void Apply(int sign) => Data.ChangeRescueHpRate(sign * BuffValues.Share(value1, 0));
}
