namespace Tavrin.Skills;

/// <summary>The dancer of a moving entity. No skill has one: it does nothing, and stays until the battle ends.</summary>
public sealed class SkillMoveComp : SkillDancer
{
    public override SkillPoolType PoolType => SkillPoolType.MoveSkill;
}
