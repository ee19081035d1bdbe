using System.Numerics;
using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>The geometry of shots and swings.</summary>
public static class ShotRules
{
    /// <summary>A downed player lies on the ground, and is reached from that much farther away.</summary>
    const float DownedReachMetres = 0.5f;
    const float BurstAllAroundMetres = 0.5f;
    const float BurstAngleFactor = 1.5f;
    const float LookedAtDegrees = 10;

    /// <summary>Puts a character among what a shot met, before anything that is as far away.</summary>
    public static void Insert(List<BeShotObj> path, BeShotObj character)
    {
        var place = 0;
        while (place < path.Count && path[place].beShotObjDist < character.beShotObjDist) place++;
        path.Insert(place, character);
    }

    /// <summary>Drops all that lies behind the first thing that stops the shot.</summary>
    public static void Cut(List<BeShotObj> path)
    {
        var last = path.FindIndex(static entry => entry.beShotObjDumpingDist == 0);
        if (last >= 0) path.RemoveRange(last + 1, path.Count - last - 1);
    }

    public static float DistanceToLine(Vector3 point, Vector3 origin, Vector3 unitDirection) => Vector3.Cross(point - origin, unitDirection).Length();

    /// <summary>The part behind the tag of a character's hit box.</summary>
    public static DamagePart PartOf(string tag) => tag switch
    {
        ETag.Body => DamagePart.Body,
        ETag.Head or ETag.Neck => DamagePart.Head,
        _ => DamagePart.Limb,
    };

    /// <summary>
    /// In the middle of his picture. The camera looks past his shoulder, so at arm's length that may be far to the side of
    /// where his body faces.
    /// </summary>
    public static bool IsLookedAt(Vector3 fromCamera, Vector3 direction) =>
        Maths.Angle(fromCamera with { Y = 0 }, direction with { Y = 0 }) < LookedAtDegrees;

    public static bool SwingReaches(Vector3 toTarget, Vector3 forward, bool targetIsDown, float reach, float degrees) =>
        Metres(toTarget, targetIsDown) < reach && Maths.Angle(toTarget, forward) < degrees;

    /// <summary>The sword's burst is wider than its swing, and hits all around at close range.</summary>
    public static bool BurstReaches(Vector3 toTarget, Vector3 forward, bool targetIsDown, float reach, float degrees)
    {
        var metres = Metres(toTarget, targetIsDown);
        return metres < reach && (metres < BurstAllAroundMetres || Maths.Angle(toTarget, forward) < degrees * BurstAngleFactor);
    }

    static float Metres(Vector3 toTarget, bool targetIsDown) => toTarget.Length() - (targetIsDown ? DownedReachMetres : 0);
}
