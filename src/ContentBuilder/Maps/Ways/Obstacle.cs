using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>A collider as the navigation sees it: a box. Round ones count as the box around them.</summary>
sealed class Obstacle
{
    readonly Vector3 center;
    readonly Quaternion toBox;
    readonly Bounds box;

    Obstacle(Matrix4x4 place, Vector3 localCenter, Vector3 size, bool isGround)
    {
        center = Vector3.Transform(localCenter, place);
        toBox = Quaternion.Conjugate(Pose.Of(place).Rotation);
        box = Bounds.Around(Vector3.Zero, size * new Vector3(place.X.Length(), place.Y.Length(), place.Z.Length()));
        Bounds = Bounds.Around(localCenter, size).Transform(place);
        IsGround = isGround;
    }

    public Bounds Bounds { get; }

    /// <summary>A bridge or deck: one walks on it, however high it is.</summary>
    public bool IsGround { get; }

    public static IEnumerable<Obstacle> In(IEnumerable<TemplateNode> nodes)
    {
        foreach (var (collider, node, place) in Nodes.All<Collider>(nodes))
        {
            var isInTheWay = node.Layer is ELayer.Default or ELayer.Terrain or ELayer.IgnoreShoot && !collider.Value("IsTrigger", false);
            if (!isInTheWay || collider.Type.Type != typeof(BoxCollider) && !collider.Type.Type.IsAssignableTo(typeof(RoundCollider))) continue;
            var width = 2 * collider.Value("Radius", 0.5f);
            var size = collider.Value("Size", new Vector3(width, collider.Value("Height", width), width));
            yield return new Obstacle(place, collider.Value("Center", Vector3.Zero), size, node.Layer == ELayer.Terrain);
        }
    }

    /// <summary>The height of its upper side above a point of the ground; null beside it.</summary>
    public float? TopAt(Vector2 point)
    {
        if (!MayBeNear(point, 0)) return null;
        var above = new Vector3(point.X, Bounds.Max.Y + 1, point.Y);
        return box.Raycast(Vector3.Transform(above - center, toBox), Vector3.Transform(-Vector3.UnitY, toBox), out var down) ? above.Y - down : null;
    }

    public bool IsNear(Vector3 point, float metres) => MayBeNear(point.XZ(), metres) && box.DistanceTo(Vector3.Transform(point - center, toBox)) < metres;

    bool MayBeNear(Vector2 point, float metres) =>
        point.X >= Bounds.Min.X - metres && point.X <= Bounds.Max.X + metres && point.Y >= Bounds.Min.Z - metres && point.Y <= Bounds.Max.Z + metres;
}
