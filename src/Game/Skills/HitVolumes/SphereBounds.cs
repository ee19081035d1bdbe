using System.Numerics;

namespace Tavrin.Skills;

/// <summary>A ball about a position in the world.</summary>
public record struct SphereBounds(Vector3 position, float radius);
