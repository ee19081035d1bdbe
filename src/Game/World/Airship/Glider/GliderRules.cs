using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>What a glider shows of the stick (to the right, ahead) and of the view.</summary>
public static class GliderRules
{
    const float Centred = -1;

    /// <summary>For the stick pulled back, to the left, ahead, to the right, and back again.</summary>
    static readonly Vector3[] tilts = [new(-20, 0, 0), new(0, -30, 20), new(12, 0, 0), new(0, 30, -20), new(-20, 0, 0)];

    public static ParachutingAerocraft.FireState Fire(float v, FlyState flyState) =>
        v <= 0 ? ParachutingAerocraft.FireState.SpeedDown
        : flyState == FlyState.Subduction ? ParachutingAerocraft.FireState.Falling
        : ParachutingAerocraft.FireState.SpeedUp;

    public static Vector3 Tilt(float h, float v)
    {
        var angle = StickAngle(h, v);
        if (angle == Centred) return Vector3.Zero;
        var quarter = Math.Min((int)(angle / 90), tilts.Length - 2);
        return Vector3.Lerp(tilts[quarter], tilts[quarter + 1], angle / 90 - quarter);
    }

    /// <summary>The stick, to the right, that brings a glider to a view that points so many degrees to its right.</summary>
    public static float StickToward(float degrees) => MathF.Abs(degrees) < 0.5f ? 0 : Math.Clamp(degrees / 30, -1, 1);

    /// <summary>The degrees by which the nose dips further while one looks down.</summary>
    public static float Dip(float cameraPitch) => cameraPitch is >= 10 and <= 90 ? Maths.Lerp(10, 35, (cameraPitch - 10) / 80) : 0;

    /// <summary>90 for left, 180 for ahead, 270 for right, 360 for back.</summary>
    static float StickAngle(float h, float v) => h == 0 && v == 0 ? Centred : Math.Clamp(MathF.Atan2(h, v) * Maths.ToDegrees + 180, 0, 360);
}
