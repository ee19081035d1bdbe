namespace Tavrin.Buffs;

/// <summary>His skills cool down sooner by the percentage of value1.</summary>
public sealed class BufferChangeSkillCD : LastingEffect
{
    float m_ChangeSkillCDRate;

    public override void OnAdd() => m_ChangeSkillCDRate = BuffValues.Share(value1, 0);

    protected override void Apply(int sign) => Data.changeSkillCDRate(-sign * m_ChangeSkillCDRate);
}
