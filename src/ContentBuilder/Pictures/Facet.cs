/*
 * Holds a triangle whose corner order decides which way it faces.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Pictures;

/// <summary>One coloured triangle of something that an icon shows.</summary>
readonly record struct Facet(Vector3 A, Vector3 B, Vector3 C, Color Color)
{
    public Vector3 Normal => Maths.Normalize(Vector3.Cross(B - A, C - A));

    /// <summary>
    /// A mirroring place has a negative determinant and would reverse the facing, so two corners
    /// swap to keep it.
    /// </summary>
    public Facet Moved(Matrix4x4 place) => place.GetDeterminant() < 0
        ? new(Vector3.Transform(A, place), Vector3.Transform(C, place), Vector3.Transform(B, place), Color)
        : new(Vector3.Transform(A, place), Vector3.Transform(B, place), Vector3.Transform(C, place), Color);
}
