namespace Tavrin.Buffs;

/// <summary>His bullets pierce the percentage of value2 more armour for each tenth of his health.</summary>
public sealed class BufferHp2Strike : LastingEffect
{
    protected override void Apply(int sign) => Data.ChangePiercingValue(sign * BuffValues.Share(value2));
}
