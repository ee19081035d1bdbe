using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.View;

/// <summary>
/// The kick of a heavy gun that is fired from the hip: the view flies up by five times the recoil, and settles at once
/// the recoil. Turns are (yaw, pitch) in degrees.
/// </summary>
public sealed class HipKick
{
    const float PeakMultiple = 5;
    /// <summary>The time up, and the time down.</summary>
    const float HalfSeconds = 0.2f;

    static readonly Vector2 mostRecoil = new(0.8f, 1);

    Vector2 recoil;
    float elapsed;
    /// <summary>It outlives a kick, so each kick also takes back the yaw of the one before.</summary>
    float previousYaw;

    public bool IsOver { get; private set; } = true;

    /// <summary>What the view is pitched for the moment, beyond what stays.</summary>
    public float PitchOffset { get; private set; }

    /// <param name="shot">The recoil of the shot.</param>
    /// <param name="rate">What his skills and the gun's parts have made of it, which also tells in the strongest kick.</param>
    public void Start(Vector2 shot, Vector2 rate)
    {
        recoil = Vector2.Clamp(shot, -mostRecoil * rate, mostRecoil * rate);
        elapsed = 0;
        IsOver = false;
    }

    /// <summary>The lasting turn of one frame. The pitch comes all at the end.</summary>
    public Vector2 Step(float seconds)
    {
        if (IsOver) return Vector2.Zero;
        elapsed += seconds;
        IsOver = elapsed > 2 * HalfSeconds;
        var isRising = elapsed < HalfSeconds;
        var from = isRising ? Vector2.Zero : recoil * PeakMultiple;
        var to = isRising ? recoil * PeakMultiple : recoil;
        var share = Maths.Clamp01(elapsed / HalfSeconds - (isRising ? 0 : 1));

        PitchOffset = IsOver ? 0 : Maths.Lerp(from.Y, to.Y, share * share * (3 - 2 * share));
        var yaw = Maths.Lerp(from.X, to.X, share);
        var turn = new Vector2(yaw - previousYaw, IsOver ? recoil.Y : 0);
        previousYaw = yaw;
        return turn;
    }
}
