using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A clip of a state, with its place among those that it blends with.</summary>
public sealed record AnimatorMotion(AnimationClip? Clip, Vector3 Place = default);
