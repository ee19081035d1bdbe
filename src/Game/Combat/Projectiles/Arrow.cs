namespace Tavrin.Combat;

/// <summary>The arrow of a bow.</summary>
public sealed class Arrow : ProjectileBase;
