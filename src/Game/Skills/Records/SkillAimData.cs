namespace Tavrin.Skills;

/// <summary>An aim without data. What a thrown skill needs travels as <see cref="SkillConjureAimData"/>.</summary>
public sealed class SkillAimData;
