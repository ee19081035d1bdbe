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
    const float HeadMetres = 1.6f, ShoulderMetres = 0.35f;
    /// <summary>The camera hangs behind him, above his shoulder, and sees past corners that he does not.</summary>
    const float BoomMetres = 4.2f, BoomRight = 0.6f, BoomUp = 0.6f;

    /// <summary>While a point is in his picture, he looks at most so far beside it, in degrees, and down.</summary>
    static readonly float[] Yaws = [0, -15, 15, -30, 30, -45, 45], Pitches = [0, 25];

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
        var head = human.Transform.Position + Vector3.UnitY * HeadMetres;
        if (Vector3.Distance(head, point) > SightMetres) return false;
        var side = Vector3.Cross(Maths.Normalize((point - head) with { Y = 0 }), Vector3.UnitY) * ShoulderMetres;
        Vector3[] body = [point + Vector3.UnitY * 1.75f, point + Vector3.UnitY * 1.3f + side, point + Vector3.UnitY * 1.3f - side, point + Vector3.UnitY * 0.5f];
        return SeesFrom(head) || Array.Exists(Pitches, pitch => Array.Exists(Yaws, yaw => SeesFrom(CameraAt(head, point, yaw, pitch))));

        bool SeesFrom(Vector3 eye) => Array.Exists(body, part => AIController.IsClear(eye, part));
    }

    /// <summary>Where his camera is when he looks that far beside a point. Walls hold it up.</summary>
    static Vector3 CameraAt(Vector3 head, Vector3 point, float yaw, float pitch)
    {
        var view = Maths.Euler(pitch, MathF.Atan2(point.X - head.X, point.Z - head.Z) * Maths.ToDegrees + yaw, 0);
        var boom = Vector3.Transform(new Vector3(BoomRight, 0, -BoomMetres), view) + Vector3.UnitY * BoomUp;
        var metres = boom.Length();
        var isHeldUp = Physics.Raycast(head, boom / metres, out var wall, metres, LayerHelper.GetEnviromentLayerMask(), triggers: false);
        return head + boom * (isHeldUp ? wall.Distance / metres * 0.95f : 1);
    }
}
