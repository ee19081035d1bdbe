namespace Tavrin.Engine;

/// <summary>A shape that queries and bodies meet.</summary>
public abstract class Collider : Component;
