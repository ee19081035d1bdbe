using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>Brings the camera's point and the capsule to the heights of another pose.</summary>
public sealed class PoseChange(Transform cameraPoint, float cameraHeight, CharacterController capsule, float capsuleHeight)
{
    const float Seconds = 0.2f;

    readonly Vector3 cameraStart = cameraPoint.LocalPosition;
    readonly float centerStart = capsule.Center.Y;
    readonly float heightStart = capsule.Height;
    float elapsed;

    /// <summary>
    /// How much of the way is done. At 60 frames a second each frame covers the share of the rest that the time has
    /// reached; between those frames the way is even.
    /// </summary>
    public static float Progress(float seconds)
    {
        var frames = seconds * FrameBlend.TunedRate;
        var rest = 1f;
        for (var frame = 1; frame - 1 < frames && rest > 0; frame++)
            rest *= 1 - Maths.Clamp01(frame / (Seconds * FrameBlend.TunedRate)) * MathF.Min(1, frames - (frame - 1));
        return 1 - rest;
    }

    /// <summary>False once it is through.</summary>
    public bool Advance(float seconds)
    {
        if (!cameraPoint.IsAlive() || !capsule.IsAlive()) return false;
        elapsed += seconds;
        var done = Progress(elapsed);
        cameraPoint.LocalPosition = Maths.Lerp(cameraStart, new Vector3(0, cameraHeight, 0), done);
        capsule.Center = capsule.Center with { Y = Maths.Lerp(centerStart, capsuleHeight / 2, done) };
        capsule.Height = Maths.Lerp(heightStart, capsuleHeight, done);
        return elapsed < Seconds;
    }
}
