namespace Tavrin.Engine;

/// <summary>The ground of a landscape, met from above.</summary>
public sealed class TerrainCollider : TriangleCollider;
