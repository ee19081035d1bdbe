namespace Tavrin.Buffs;

/// <summary>His skills cool down sooner by the percentage of value1.</summary>
public sealed class BufferChangeSkillCD : LastingEffect
{
    protected override void Apply(int sign) => Data.changeSkillCDRate(-sign * BuffValues.Share(value1, 0));
}
