using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A mesh that a <see cref="SceneryRenderer"/> shows in one view.</summary>
public readonly record struct SceneryPiece(Mesh Mesh, Matrix4x4 Place, Bounds Bounds, bool CastsShadows);
