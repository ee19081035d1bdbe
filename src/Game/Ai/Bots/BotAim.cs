using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>How bots miss on purpose.</summary>
public static class BotAim
{
    /// <summary>Moves the end of a line of fire to the left or right, by so many metres.</summary>
    /// <param name="draw">From −1 to 1: its sign gives the side, its size the distance between the two bounds.</param>
    public static Vector3 Miss(Vector3 toTarget, float minOffset, float maxOffset, float draw)
    {
        var side = Maths.Normalize(Vector3.Cross(toTarget, Vector3.UnitY));
        return toTarget + side * (draw * (maxOffset - minOffset) + (draw > 0 ? minOffset : -minOffset));
    }
}
