using System.Numerics;

namespace Tavrin.Character;

/// <summary>Where an upper body aims, and how much.</summary>
public readonly record struct IkPayload(Vector3 Position, float Weight);
