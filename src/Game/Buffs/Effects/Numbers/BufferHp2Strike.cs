namespace Tavrin.Buffs;

/// <summary>His bullets pierce the percentage of value2 more armour for each tenth of his health.</summary>
public sealed class BufferHp2Strike : LastingEffect
{
    float _PiercingValue;

    public override void OnAdd() => _PiercingValue = BuffValues.Share(value2);

    protected override void Apply(int sign) => Data.ChangePiercingValue(sign * _PiercingValue);
}
