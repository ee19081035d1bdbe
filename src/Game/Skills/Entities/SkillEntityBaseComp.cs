namespace Tavrin.Skills;

/// <summary>A part of a skill entity that needs no hook.</summary>
public class SkillEntityBaseComp : SkillBaseComp;
