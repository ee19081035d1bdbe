namespace Tavrin.Buffs;

/// <summary>He has the points of value1 more health.</summary>
public sealed class BufferChangeExtraHealth : LastingEffect
{
    float changeVal;

    // Rounded here, or 2.5 would give 3 and take 2 back.
    public override void OnAdd() => changeVal = MathF.Ceiling(BuffValues.Number(value1, 0));

    protected override void Apply(int sign)
    {
        if (changeVal != 0) Data.ChangeExtraHealth(sign * changeVal);
    }
}
