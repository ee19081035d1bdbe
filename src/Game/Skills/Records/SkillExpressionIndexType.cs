namespace Tavrin.Skills;

/// <summary>The numbers of the stages, as in <c>ReleaseStage</c> and <c>ReleaseMethod</c>.</summary>
public enum SkillExpressionIndexType
{
    NULL = 0,
    ONE = 1,
    TWO = 2,
    THREE = 3,
    FOUR = 4,
    FIVE = 5,
}
