namespace Tavrin.Skills;

/// <summary>What somebody whom a skill reaches is to its caster.</summary>
public enum TriggerBuffTargetType
{
    CONJURE = 0,
    ENEMY = 1,
    TEAMMATE = 2,
}
