namespace Tavrin.Skills;

public sealed partial class SkillRoleSyncComp
{
    // Shell: no skill forbids anything.
    public bool clientGetOpenrationLimitDicByType(SkillOperationLimitConditionType type) => false;
}
