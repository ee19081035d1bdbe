namespace Tavrin.Skills;

/// <summary>A hit volume has moved off the place where it first found a player.</summary>
public delegate void SkillExitHandler(uint playerId);
