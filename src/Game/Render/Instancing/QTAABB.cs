using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>A rectangle on the ground: its x is the world's x, its y the world's z. "Top" is the smaller y.</summary>
public partial record struct QTAABB(float x, float y, float w, float h)
{
    public static readonly QTAABB Zero;

    public float left { readonly get => x; set => x = value; }
    public float top { readonly get => y; set => y = value; }
    public float right { readonly get => x + w; set => w = value - x; }
    public float bottom { readonly get => y + h; set => h = value - y; }
    public float centerX { readonly get => x + w * 0.5f; set => x = value - w * 0.5f; }
    public float centerY { readonly get => y + h * 0.5f; set => y = value - h * 0.5f; }
    public float extentX { readonly get => w * 0.5f; set => w = value + value; }
    public float extentY { readonly get => h * 0.5f; set => h = value + value; }

    public Vector2 center { readonly get => new(centerX, centerY); set => min = value - extent; }
    public Vector2 extent { readonly get => new(extentX, extentY); set => Set(x, y, value.X * 2, value.Y * 2); }
    /// <summary>Setting it moves the box.</summary>
    public Vector2 min { readonly get => new(x, y); set => Set(value.X, value.Y, w, h); }
    /// <summary>Setting it resizes the box.</summary>
    public Vector2 max { readonly get => new(right, bottom); set => Set(x, y, value.X - x, value.Y - y); }

    public readonly Vector2 top_left => min;
    public readonly Vector2 top_right => new(right, y);
    public readonly Vector2 bottom_left => new(x, bottom);
    public readonly Vector2 bottom_right => max;

    public static implicit operator QTAABB(Bounds bounds) => new(bounds.Min.X, bounds.Min.Z, bounds.Size.X, bounds.Size.Z);

    public void Set(float x, float y, float w, float h) => this = new QTAABB(x, y, w, h);

    public readonly bool IsZero() => right == x || bottom == y;

    /// <summary>Boxes that only share an edge do not intersect.</summary>
    public readonly bool IsIntersect(in QTAABB other) => x < other.right && other.x < right && y < other.bottom && other.y < bottom;

    /// <param name="overlap">Has a negative side when there is a gap between the two.</param>
    public readonly bool IsIntersect(in QTAABB other, out QTAABB overlap)
    {
        overlap = new QTAABB { min = Vector2.Max(min, other.min), max = Vector2.Min(max, other.max) };
        return overlap is { w: > 0, h: > 0 };
    }

    /// <summary>Edges may coincide.</summary>
    public readonly bool Contains(in QTAABB other) => other.x >= x && other.y >= y && other.right <= right && other.bottom <= bottom;

    /// <summary>The left and top edges belong to the box, the other two don't.</summary>
    public readonly bool Contains(float px, float py) => x <= px && px < right && y <= py && py < bottom;

    /// <inheritdoc cref="Contains(float, float)"/>
    public readonly bool Contains(Vector2 pos) => Contains(pos.X, pos.Y);

    public void Union(in QTAABB other)
    {
        Union(other.min);
        Union(other.max);
    }

    public void Union(Vector2 pos) => this = new QTAABB { min = Vector2.Min(pos, Vector2.Min(min, max)), max = Vector2.Max(pos, Vector2.Max(min, max)) };

    public void Union(Vector3 pos) => Union(pos.X, pos.Z);

    public void Union(float _x, float _z) => Union(new Vector2(_x, _z));

    public readonly bool AnyIntersect(List<QTAABB> aabbs)
    {
        foreach (var other in aabbs)
            if (IsIntersect(other)) return true;
        return false;
    }

    /// <summary>One of the boxes contains this one.</summary>
    public readonly bool AnyContainsBy(List<QTAABB> aabbs)
    {
        foreach (var other in aabbs)
            if (other.Contains(this)) return true;
        return false;
    }

    /// <summary>Makes negative sides positive; it covers the same ground afterwards.</summary>
    public void Reorder() => Set(MathF.Min(x, right), MathF.Min(y, bottom), MathF.Abs(w), MathF.Abs(h));

    public override readonly string ToString() =>
        FormattableString.Invariant($"QuadTree.QTAABB, x:{x}, y:{y}, w:{w}, h:{h}, right:{right}, bottom:{bottom}");
}
