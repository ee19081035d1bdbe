using System.Numerics;

namespace Tavrin.Engine;

/// <summary>One prop in the world: the index of its kind, and its place.</summary>
public readonly record struct PropCopy(int Kind, Matrix4x4 Place);
