/*
 * Reads value2 once in OnAdd, so that Apply adds and later subtracts the same number.
 */
namespace Tavrin.Buffs;

/// <summary>His bag holds value2 more.</summary>
public sealed class BufferAddBagCapacity : LastingEffect
{
    int addVal;

    public override void OnAdd() => addVal = BuffValues.Whole(value2);

    protected override void Apply(int sign) => Data.ChangeExtraBagCapacity(sign * addVal);
}
