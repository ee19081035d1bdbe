namespace Tavrin.Combat;

/// <summary>What clients see and hear of a kind of projectile: paths of templates, and rows of <c>AudioSetting</c>.</summary>
public readonly record struct ProjectileLook(string Model, float ModelScale, string TrailEffect, string BlastEffect, int ShotSound, int BlastSound);
