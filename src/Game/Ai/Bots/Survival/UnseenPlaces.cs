using System.Numerics;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Ai;

/// <summary>Where a bot may come into the battle, as if it had walked there: no human sees the spot, and no poison is on it.</summary>
static class UnseenPlaces
{
    /// <summary>Beyond, a figure is too small to be missed.</summary>
    const float SightMetres = 220;
    /// <summary>Nearer to its edge, the circle would soon have shrunk past him.</summary>
    const float EdgeMetres = 5;
    /// <summary>His own eyes, and wherever the camera may look over his shoulder.</summary>
    static readonly Vector3[] Eyes = [new(0, 1.6f, 0), new(0.8f, 2, 0), new(-0.8f, 2, 0), new(0, 2, 0.8f), new(0, 2, -0.8f)];
    /// <summary>Of a bot that stands there.</summary>
    static readonly Vector3[] Body = [new(0, 1.6f, 0), new(0, 1.2f, 0), new(0, 0.8f, 0)];

    public static bool IsFit(Vector3 point)
    {
        var isPoisoned = BattleHelper.GetNetManager<PoisonCircle>() is { Poisoning: true } circle
            && !circle.CalcInSafe(point + Maths.Normalize((point - circle.OuterCenter) with { Y = 0 }) * EdgeMetres);
        return !isPoisoned && !SurvivalAIManager.AISpawnerManager.LivingHumans().Exists(human => Sees(human, point));
    }

    /// <summary>Draws one of the points that is fit, and empties the list on the way. Null when none is.</summary>
    public static Vector3? Draw(List<Vector3> points)
    {
        while (points.Count > 0)
        {
            var index = Randoms.Range(0, points.Count);
            var point = points[index];
            if (IsFit(point)) return point;
            points[index] = points[^1];
            points.RemoveAt(points.Count - 1);
        }
        return null;
    }

    static bool Sees(CharacterNetCore human, Vector3 point)
    {
        var place = human.Transform.Position;
        return Vector3.Distance(place, point) < SightMetres
            && Array.Exists(Eyes, eye => Array.Exists(Body, part => AIController.IsClear(place + eye, point + part)));
    }
}
