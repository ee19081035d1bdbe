using System.Numerics;

namespace Tavrin.Render;

/// <summary>Asks a <see cref="QuadTree{T}"/> for what lies at a point.</summary>
/// <param name="ret">Cleared and filled.</param>
/// <param name="cullingDistance">When positive, how far from <paramref name="orignalPos"/> to look.</param>
/// <param name="moreActually">Tests each value; otherwise all values of a touched branch come.</param>
public readonly record struct PosSelectInfo<T>(Vector2 pos, List<T> ret, float cullingDistance, Vector2 orignalPos, bool moreActually);
