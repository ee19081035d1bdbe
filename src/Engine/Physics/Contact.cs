using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A touch between a rigid body and a collider.</summary>
public readonly record struct Contact(Collider Other, Vector3 Point, Vector3 Normal, Vector3 RelativeVelocity);
