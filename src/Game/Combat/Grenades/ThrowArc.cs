using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Combat;

/// <summary>The drawn way of a throw, up to a ring where it lands. Grenades and thrown skills show one.</summary>
public sealed class ThrowArc
{
    const string RingPath = "Assets/GameAssets/Effect/Prefabs/Skill/Warning.prefab";
    /// <summary>Seconds between two points.</summary>
    const float Interval = 0.05f;
    const int Steps = 90;
    const float RingLiftMetres = 0.05f;
    const float StartWidth = 0.03f;
    /// <summary>Line and ring grow with the distance, so that a far end is as easy to see.</summary>
    const float WidthOfMetre = 0.012f;
    const float RingScaleOfMetre = 0.1f;

    /// <summary>Of line and ring.</summary>
    static readonly Color color = new(1, 0.16f, 0.08f);

    readonly Vector3[] points = new Vector3[Steps + 1];

    public ThrowArc()
    {
        Line = new SceneObject(nameof(ThrowArc)).Add<LineRenderer>();
        // Blended, not added: added red cannot be seen against the bright land and sky.
        Line.SharedMaterial = new Material(Shaders.Ui);
        Line.StartWidth = StartWidth;
        Line.StartColor = color.WithAlpha(0.3f);
        Line.EndColor = color;
        Line.CapVertices = 8;
        Ring = ResHelper.LoadGameObject(RingPath);
        Ring?.Get<MeshRenderer>()?.Material.Color = color;
        Hide();
    }

    public LineRenderer Line { get; }

    public SceneObject? Ring { get; }

    /// <summary>Draws the way as far as it is free.</summary>
    /// <param name="origin">Where it starts.</param>
    /// <param name="velocity">Metres a second.</param>
    /// <param name="gravity">With which it falls.</param>
    /// <param name="radius">Of what is thrown.</param>
    /// <param name="layers">What stops it.</param>
    /// <param name="thrower">Whom it passes.</param>
    public void Show(Vector3 origin, Vector3 velocity, float gravity, float radius, int layers, Transform thrower)
    {
        if (!Line.IsAlive()) return;
        for (var i = 0; i <= Steps; i++) points[i] = ThrowRules.PositionAfter(i * Interval, origin, velocity, gravity);
        var lands = FindLanding(radius, layers, thrower, out var hit, out var count);
        Line.SetPoints(points.AsSpan(0, count));
        if (lands) Line.Points.Add(hit.Point);
        var (end, normal) = lands ? (hit.Point, hit.Normal) : (points[^1], Vector3.UnitY);
        var metres = Vector3.Distance(origin, end);
        Line.EndWidth = StartWidth + (metres * WidthOfMetre);
        if (!Ring.IsAlive()) return;
        Ring.Transform.SetPositionAndRotation(end + normal * RingLiftMetres, Maths.FromTo(Vector3.UnitY, normal));
        Ring.Transform.LocalScale = new(1 + (metres * RingScaleOfMetre));
        Ring.Active = true;
    }

    public void Hide()
    {
        if (Line.IsAlive()) Line.Points.Clear();
        Ring.SafeSetActive(false);
    }

    public void Destroy()
    {
        if (Line.IsAlive()) Line.SceneObject.Destroy();
        CommonExtension.Destroy(Ring);
    }

    /// <param name="pointCount">The points that lie before the landing.</param>
    bool FindLanding(float radius, int layers, Transform thrower, out RayHit hit, out int pointCount)
    {
        // Longer pieces would cut the bow, and lead under a lintel that the throw strikes.
        for (var first = 0; first < Steps; first++)
        {
            var way = points[first + 1] - points[first];
            var metres = way.Length();
            if (!Physics.SphereCast(points[first], radius, way / metres, out hit, metres, layers)) continue;
            if (hit.Collider.Transform.IsBelow(thrower)) continue;
            pointCount = first + (int)MathF.Ceiling(hit.Distance / metres);
            if (pointCount > 0) return true;
        }
        hit = default;
        pointCount = Steps + 1;
        return false;
    }
}
