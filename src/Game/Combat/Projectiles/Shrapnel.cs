namespace Tavrin.Combat;

/// <summary>The grenade of a launcher.</summary>
public sealed class Shrapnel : ProjectileBase;
