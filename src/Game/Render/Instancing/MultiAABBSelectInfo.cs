using System.Numerics;

namespace Tavrin.Render;

/// <summary>Asks a <see cref="QuadTree{T}"/> for what lies in several boxes, the nearest first.</summary>
/// <param name="ret">Cleared and filled.</param>
/// <param name="cullingDistance">When positive, how far from <paramref name="orignalPos"/> to look.</param>
/// <param name="moreActually">Tests each value; otherwise all values of a touched branch come.</param>
public readonly record struct MultiAABBSelectInfo<T>(List<QTAABB>? aabbs, List<T> ret, float cullingDistance, Vector2 orignalPos, bool moreActually);
