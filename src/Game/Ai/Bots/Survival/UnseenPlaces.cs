using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.View;
using Tavrin.World;

namespace Tavrin.Ai;

/// <summary>Where a bot may come into the battle, as if it had walked there: no human sees the spot, and no poison is on it.</summary>
static class UnseenPlaces
{
    /// <summary>Beyond, a figure is too small to be missed.</summary>
    const float SightMetres = 220;
    /// <summary>Nearer to its edge, the circle would soon have shrunk past him.</summary>
    const float EdgeMetres = 5;
    /// <summary>Above his feet: his eyes, and the point over his head from which the camera hangs to one side and back.</summary>
    const float EyeMetres = 1.5f, BoomMetres = 2;
    /// <summary>Of so many fit points that are drawn, the one that is liked best is taken.</summary>
    const int Choices = 3;

    /// <summary>How far back: right at his shoulder when there is a wall behind him.</summary>
    static readonly float[] Booms = [0, 2, CameraController.ThirdPerson.Behind];
    /// <summary>While a point is in his picture, he looks at most so far beside it, in degrees, and down.</summary>
    static readonly float[] Yaws = [0, -20, 20, -40, 40], Pitches = [0, 25];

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
        const float ShoulderMetres = 0.35f;
        var feet = human.Transform.Position;
        if (Vector3.Distance(feet, point) > SightMetres) return false;
        var way = Maths.Normalize((point - feet) with { Y = 0 });
        var side = Vector3.Cross(way, Vector3.UnitY) * ShoulderMetres;
        Vector3[] body = [point + Vector3.UnitY * 1.75f, point + Vector3.UnitY * 1.3f + side, point + Vector3.UnitY * 1.3f - side, point + Vector3.UnitY * 0.5f];
        return Eyes(feet, MathF.Atan2(way.X, way.Z) * Maths.ToDegrees).Any(eye => Array.Exists(body, part => AIController.IsClear(eye, part)));
    }

    /// <summary>His own, and wherever the camera may be while he looks about that way: it sees over walls and past corners that he does not.</summary>
    static IEnumerable<Vector3> Eyes(Vector3 feet, float degrees)
    {
        var above = feet + Vector3.UnitY * BoomMetres;
        yield return feet + Vector3.UnitY * EyeMetres;
        yield return above;
        foreach (var pitch in Pitches)
            foreach (var yaw in Yaws)
                foreach (var boom in Booms)
                    yield return Reach(above, Vector3.Transform(new Vector3(CameraController.ThirdPerson.Right, 0, -boom), Maths.Euler(pitch, degrees + yaw, 0)));
    }

    /// <summary>The end of a way, or just before the wall that holds it up.</summary>
    static Vector3 Reach(Vector3 from, Vector3 way)
    {
        var metres = way.Length();
        var isHeldUp = Physics.Raycast(from, way / metres, out var wall, metres, LayerHelper.GetEnviromentLayerMask(), triggers: false);
        return from + way * (isHeldUp ? wall.Distance / metres * 0.95f : 1);
    }
}
