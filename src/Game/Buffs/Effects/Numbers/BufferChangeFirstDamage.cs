namespace Tavrin.Buffs;

/// <summary>His hits do the points of value1 more.</summary>
public sealed class BufferChangeFirstDamage : LastingEffect
{
    protected override void Apply(int sign) => Data.ChangeFirstAddDamage(sign * BuffValues.Number(value1, 0));
}
