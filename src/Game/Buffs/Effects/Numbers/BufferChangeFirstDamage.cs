namespace Tavrin.Buffs;

/// <summary>His hits do the points of value1 more.</summary>
public sealed class BufferChangeFirstDamage : LastingEffect
{
    float addDamage;

    public override void OnAdd() => addDamage = BuffValues.Number(value1, 0);

    protected override void Apply(int sign) => Data.ChangeFirstAddDamage(sign * addDamage);
}
