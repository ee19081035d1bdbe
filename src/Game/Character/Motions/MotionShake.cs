using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>Shakes a camera in its place, or lets a thing spring up to its size. On a camera it stays for the next time.</summary>
public sealed class MotionShake : Motion
{
    /// <summary>What springs up overshoots its size by these factors, after this share of the time.</summary>
    static readonly Vector3 overshoot = new(1.3f, 1.3f, 1.7f);
    const float OvershootShare = 0.7f;

    public ShakeType ShakeType;
    public Vector3 ShakeRange;
    public float ShakeTime;

    /// <summary>The seconds that are left.</summary>
    float currentTime;
    Vector3 originPostion;

    /// <summary>The scale of something that springs up to a size, after a share of its time.</summary>
    public static Vector3 SpringScale(Vector3 size, float share) => share < OvershootShare
        ? Maths.Lerp(Vector3.One, size * overshoot, MathF.Pow(share / OvershootShare, 0.33f))
        : Maths.Lerp(size * overshoot, size, (share - OvershootShare) / (1 - OvershootShare));

    /// <summary>One that is running begins anew, and keeps its first place of rest.</summary>
    public override void Initilize()
    {
        currentTime = ShakeTime;
        if (!startMotion) originPostion = Transform.LocalPosition;
        base.Initilize();
    }

    /// <summary>It ends with its next step.</summary>
    public void Stop() => currentTime = 0;

    protected override void OnLateFrame()
    {
        if (!startMotion) return;
        if (currentTime <= 0)
        {
            ComeToRest();
            return;
        }
        var strength = currentTime / ShakeTime;
        currentTime -= Time.Delta;
        var share = 1 - currentTime / ShakeTime;
        if (ShakeType == ShakeType.BananaPeel) Transform.LocalScale = SpringScale(ShakeRange, share);
        else if (ShakeType == ShakeType.CameraSlip) Transform.LocalPosition = Vector3.UnitY * Dip(share);
        else Transform.LocalPosition = originPostion + Vector3.Abs(ShakeRange) * strength * new Vector3(Jolt(), Jolt(), Jolt());
    }

    static float Jolt() => Randoms.Range(-1f, 1f);

    float Dip(float share)
    {
        var depth = ShakeRange.Y;
        var offset = share - ShakeTime / 2;
        return depth - ShakeTime * ShakeTime / (4 * depth) * offset * offset;
    }

    void ComeToRest()
    {
        startMotion = false;
        if (ShakeType != ShakeType.BananaPeel)
        {
            Transform.LocalPosition = originPostion;
            return;
        }
        Transform.LocalScale = ShakeRange;
        Finish();
    }
}
