using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Looks for the end of what blocks a character, to both sides. Who runs goes round any; who walks, only into a door through which he looks.</summary>
readonly struct WayRound(CharacterController character, NearSolids near, Vector3 from, Vector3 ahead)
{
    /// <summary>A run at less of a slant than this, as a sine, goes round either end.</summary>
    const float StraightSlant = 0.1f;
    /// <summary>Ends are looked for at such distances.</summary>
    const float Stride = 0.15f;
    const float WidestDoor = 2.2f;

    /// <summary>Along what blocks the way, to its nearer end; zero where none is in reach. Who runs at a slant goes on to that side, unless a corner stops him there.</summary>
    /// <param name="wall">The direction out of what blocks it.</param>
    public Vector3 Find(Vector3 wall)
    {
        var side = new Vector3(wall.Z, 0, -wall.X);
        var slant = Vector3.Dot(side, ahead);
        // Straight before the middle of a post it stays the same side, or he would shake there.
        if (slant < -StraightSlant) side = -side;
        near.Find(character.FarthestEnd + WidestDoor);
        var metres = MetresToEnd(side, character.RoundingReach, out var isCorner);
        var mayTurn = isCorner || MathF.Abs(slant) <= StraightSlant;
        var back = MetresToEnd(-side, mayTurn ? character.RoundingReach : 0, out _);
        if (float.IsInfinity(metres) && float.IsInfinity(back)) return Vector3.Zero;
        return metres <= back ? side : -side;
    }

    /// <summary>How far to a side the way ahead is free; infinite if that is nowhere in reach.</summary>
    /// <param name="reach">Farther than this he goes only into a door.</param>
    float MetresToEnd(Vector3 side, float reach, out bool isCorner)
    {
        var farthest = MathF.Max(reach, Vector3.Dot(side, character.DoorReach));
        // Doorsteps are no end of it.
        near.Cast(from, Vector3.UnitY, character.StepOffset, out var lift, out _);
        var start = from + new Vector3(0, lift, 0);
        isCorner = near.Cast(start, side, farthest, out var free, out var stop) && near.IsWall(stop);
        var gain = Vector3.Dot(side, ahead);
        for (var metres = Stride; metres < free; metres += Stride)
        {
            var end = start + side * metres;
            if (near.Cast(end, ahead, MathF.Max(near.Radius, near.Radius - gain * metres), out _, out _)) continue;
            return metres < reach || IsDoor(end, side) ? metres : float.PositiveInfinity;
        }
        return float.PositiveInfinity;
    }

    /// <summary>Whether another post follows. Behind the mere end of a wall he may want to stay.</summary>
    bool IsDoor(Vector3 end, Vector3 side) =>
        near.Cast(end + ahead * near.Radius, side, WidestDoor - 2 * near.Radius, out _, out _);
}
