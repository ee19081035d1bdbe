using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Combat;

/// <summary>Whom an explosion reaches.</summary>
public static class Blast
{
    const float ChestHeight = 1;

    /// <summary>Whether a target is within the radius and behind no wall.</summary>
    /// <param name="metres">Its distance over the ground: height does not count.</param>
    public static bool Reaches(Vector3 centre, float radius, IDamageable target, out float metres)
    {
        var body = target.GetTransform();
        var point = target is SyncComp ? body.Position + Vector3.UnitY * ChestHeight : body.Get<Collider>()?.Bounds.Center ?? body.Position;
        metres = Vector3.Distance(centre, point with { Y = centre.Y });
        if (metres > radius) return false;
        return !Physics.LineTest(centre, point, out var hit, LayerHelper.GetDefaultMask(), triggers: false) || hit.Collider.Transform.IsBelow(body);
    }
}
