using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>What hides people and stops neither steps nor shots: the bushes of a map, or a cloud of smoke. It is a ball around each of its places.</summary>
public sealed class SightCover : Component
{
    static readonly List<SightCover> shown = [];

    /// <summary>As seen from this object.</summary>
    public List<Vector3> Places = [];
    public float Radius = 1;
    /// <summary>Who is in it sees nothing either. Leaves are parted before one's eyes.</summary>
    public bool Blinds;

    static SightCover() => Statics.OnReset(shown.Clear);

    /// <summary>Whether one who looks from one point sees nothing at the other.</summary>
    /// <param name="onlySmoke">Leaves do not count.</param>
    public static bool Hides(Vector3 eye, Vector3 point, bool onlySmoke)
    {
        foreach (var cover in shown)
            if ((cover.Blinds || !onlySmoke) && cover.IsBetween(eye - cover.Transform.Position, point - cover.Transform.Position)) return true;
        return false;
    }

    protected override void OnEnabled() => shown.Add(this);

    protected override void OnDisabled() => shown.Remove(this);

    bool IsBetween(Vector3 eye, Vector3 point)
    {
        var way = point - eye;
        foreach (var place in Places)
        {
            var nearest = eye + way * Math.Clamp(Vector3.Dot(place - eye, way) / way.LengthSquared(), 0, 1);
            if (Vector3.Distance(place, nearest) < Radius && (Blinds || Vector3.Distance(place, eye) > Radius)) return true;
        }
        return false;
    }
}
