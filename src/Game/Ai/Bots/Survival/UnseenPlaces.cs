using System.Numerics;
using Tavrin.App;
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
    /// <summary>Of so many fit points that are drawn, the one that is liked best is taken.</summary>
    const int Choices = 3;

    /// <summary>
    /// Where a player's camera may be within a second, as seen from the point: above his feet, since it rises when he
    /// jumps or looks down, and to either side, since it swings round him, and he runs. Closer together near him, where
    /// it mostly is: it sees through the gap of a fence.
    /// </summary>
    static readonly float[] Heights = [1.8f, 2.1f, 2.8f, 3.8f], Sides = [0, 0.3f, 0.7f, 1.2f, 1.7f, 2.3f, 2.9f, 3.6f, 4.4f, 5.2f, 6];

    public static bool IsFit(Vector3 point)
    {
        var isPoisoned = BattleHelper.GetNetManager<PoisonCircle>() is { Poisoning: true } circle
            && !circle.CalcInSafe(point + Maths.Normalize((point - circle.OuterCenter) with { Y = 0 }) * EdgeMetres);
        return !isPoisoned && !IsSeen(point);
    }

    /// <summary>Some human could have somebody who stands there in his picture, if he looked that way.</summary>
    public static bool IsSeen(Vector3 point) => SurvivalAIManager.AISpawnerManager.LivingHumans().Exists(human => Sees(human, point));

    /// <summary>Draws one of the points that is fit, and empties the list on the way. Null when none is.</summary>
    /// <param name="liking">The higher, the likelier.</param>
    public static Vector3? Draw(List<Vector3> points, Func<Vector3, float>? liking = null)
    {
        var fit = new List<Vector3>();
        while (points.Count > 0 && fit.Count < (liking == null ? 1 : Choices))
        {
            var index = Randoms.Range(0, points.Count);
            if (IsFit(points[index])) fit.Add(points[index]);
            points[index] = points[^1];
            points.RemoveAt(points.Count - 1);
        }
        return fit.Count == 0 ? null : liking == null ? fit[0] : fit.MaxBy(liking);
    }

    static bool Sees(CharacterNetCore human, Vector3 point)
    {
        const float HeadMetres = 1.65f, ChestMetres = 1.3f, ShinMetres = 0.4f, ShoulderMetres = 0.35f;
        var feet = human.Transform.Position;
        if (Vector3.Distance(feet, point) > SightMetres) return false;
        var right = Vector3.Cross(Maths.Normalize((point - feet) with { Y = 0 }), Vector3.UnitY);
        Vector3[] body = [point + Vector3.UnitY * HeadMetres, point + Vector3.UnitY * ChestMetres + right * ShoulderMetres, point + Vector3.UnitY * ShinMetres - right * ShoulderMetres];
        return Eyes(feet, right).Any(eye => Array.Exists(body, part => AIController.IsClear(eye, part)));
    }

    static IEnumerable<Vector3> Eyes(Vector3 feet, Vector3 right)
    {
        const float NeckMetres = 1.5f;
        var neck = feet + Vector3.UnitY * NeckMetres;
        foreach (var height in Heights)
        {
            var above = Reach(neck, Vector3.UnitY * (height - NeckMetres));
            foreach (var side in Sides)
            {
                yield return Reach(above, right * side);
                if (side > 0) yield return Reach(above, right * -side);
            }
        }
    }

    /// <summary>The end of a way, or just before the wall that holds it up.</summary>
    static Vector3 Reach(Vector3 from, Vector3 way)
    {
        var metres = way.Length();
        var layers = LayerHelper.GetEnviromentLayerMask();
        return metres > 0 && Physics.Raycast(from, way / metres, out var wall, metres, layers, triggers: false) ? from + way * (wall.Distance / metres * 0.95f) : from + way;
    }
}
