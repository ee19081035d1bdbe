/*
 * Keeps a round shape in world space as a centre, a half core line and a radius, and answers rays
 * and shape queries from these. PlaceShape has the derived class measure them and stores them;
 * Raycast and Solid only read them, so it must run first. A half line of zero makes a sphere,
 * which takes the same path as a capsule.
 */
using System.Numerics;

namespace Tavrin.Engine;

/// <summary>All points within a distance of a line: spheres and capsules.</summary>
public abstract class RoundCollider : Collider
{
    Vector3 place;
    Vector3 halfLine;
    float size;

    private protected RoundCollider() { }

    [Saved]
    public Vector3 Center
    {
        get;
        set { field = value; Change(); }
    }

    [Saved]
    public float Radius
    {
        get;
        set { field = value; Change(); }
    } = 0.5f;

    internal Solid Solid => Solid.Capsule(place, halfLine, size, this);

    /// <summary>The shape in the world; <paramref name="toEnd"/> leads from the centre to the middle of a round end.</summary>
    private protected abstract void Measure(out Vector3 center, out Vector3 toEnd, out float radius);

    private protected sealed override Bounds PlaceShape()
    {
        Measure(out place, out halfLine, out size);
        return Bounds.Around(place, 2 * (Vector3.Abs(halfLine) + new Vector3(size)));
    }

    internal sealed override bool Raycast(Vector3 origin, Vector3 direction, float max, out float distance, out Vector3 normal)
    {
        normal = default;
        // Counted from the point nearest to the centre, since small numbers keep their digits.
        var ahead = Vector3.Dot(place - origin, direction);
        var from = origin + direction * ahead - place;
        if (!FindEntry(from, direction, out distance)) return false;
        var point = from + direction * distance;
        distance += ahead;
        // An entry at or behind the origin is dropped, so a ray that starts inside meets nothing.
        if (distance <= 0 || distance > max) return false;
        var length = halfLine.LengthSquared();
        // The nearest point of the core line, held between its ends; a sphere would divide by zero
        // here.
        var onLine = length > 0 ? halfLine * Math.Clamp(Vector3.Dot(point, halfLine) / length, -1, 1) : Vector3.Zero;
        normal = Maths.Normalize(point - onLine);
        return true;
    }

    /// <summary>Where a line enters the shape, both given relative to its centre.</summary>
    bool FindEntry(Vector3 from, Vector3 direction, out float distance)
    {
        var length = halfLine.LengthSquared();
        var along = Vector3.Dot(halfLine, direction);
        var start = Vector3.Dot(halfLine, from);
        var a = length - along * along;
        var end = along > 0 ? -halfLine : halfLine;
        // False for a sphere or a ray along the core line, which can only enter through the round
        // end that faces it.
        if (a > 1e-6f * length)
        {
            var b = length * Vector3.Dot(from, direction) - start * along;
            var c = length * (from.LengthSquared() - size * size) - start * start;
            var h = b * b - a * c;
            distance = 0;
            if (h < 0) return false;
            distance = (-b - MathF.Sqrt(h)) / a;
            var y = start + distance * along;
            // The side counts only between the ends. With half line (0,1,0), radius 0.5 and a ray
            // along X at height 1.3, y is 1.3 against a length of 1, so the upper end decides and
            // gives -0.4.
            if (MathF.Abs(y) <= length) return true;
            end = y > 0 ? halfLine : -halfLine;
        }
        var toEnd = from - end;
        var half = Vector3.Dot(toEnd, direction);
        var root = half * half - toEnd.LengthSquared() + size * size;
        distance = -half - MathF.Sqrt(MathF.Max(0, root));
        return root >= 0;
    }

    internal sealed override void AddSolids(in BoxPath way, List<Solid> solids) => solids.Add(Solid);
}
