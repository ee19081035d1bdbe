namespace Tavrin.Skills;

/// <summary>What <see cref="SkillMgr"/> keeps for another entity.</summary>
public interface SkillPool
{
    /// <summary>It leaves its pool, and must be as if newly made.</summary>
    void Reset();
}
