namespace Tavrin.Skills;

/// <summary>What one particular skill does, within the course that its dancer gives. The frame times are milliseconds.</summary>
public abstract class SkillLogicBase
{
    protected SkillDancer Dancer { get; private set; } = null!;

    /// <summary>Only on the server.</summary>
    protected SkillEntityComp Entity => Dancer.entityComp!;

    public virtual void S_Init(SkillDancer dancer) => Dancer = dancer;

    public virtual void S_Update(float milliseconds) { }

    /// <summary>Server: the entity ends.</summary>
    public virtual void Exit() { }

    public virtual void C_Init(SkillDancer dancer) => Dancer = dancer;

    public virtual void C_Update(float milliseconds) { }
}
