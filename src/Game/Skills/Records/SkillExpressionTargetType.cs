namespace Tavrin.Skills;

/// <summary>The values of the column <c>SkillTargetType</c>.</summary>
public enum SkillExpressionTargetType
{
    SELF = 0,
    TEMA_NUMBER = 1,
    ENEMY = 2,
    MONSTER = 3,
    SCENE_OBJ = 4,
}
