namespace Tavrin.Buffs;

/// <summary>His bag holds value2 more.</summary>
public sealed class BufferAddBagCapacity : LastingEffect
{
    protected override void Apply(int sign) => Data.ChangeExtraBagCapacity(sign * BuffValues.Whole(value2));
}
