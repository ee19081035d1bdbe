using System.Numerics;

namespace Tavrin.Skills;

/// <summary>A cylinder that stands on its position. The tests take it as upright, whatever its rotation.</summary>
public record struct CylinderBounds(Vector3 position, float radius, float height, Quaternion rotation);
