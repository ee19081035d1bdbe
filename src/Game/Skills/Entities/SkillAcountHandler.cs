namespace Tavrin.Skills;

/// <summary>A hit volume has found a player inside; it says so at every check.</summary>
public delegate void SkillAcountHandler(uint playerId);
