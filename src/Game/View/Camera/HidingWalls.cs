using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.View;

/// <summary>
/// What walls around the followed figure hide from the camera. To find that out takes some thirty lines through the world,
/// and the picture changes gently, so it holds for a moment: until the camera has gone a step or follows another.
/// </summary>
readonly record struct HidingWalls(Transform? Figure, Vector3 Eye, double Since, bool HideMuch, bool AreBeside)
{
    const float Seconds = 0.1f, StepMetres = 0.5f;

    public bool IsOutdated(Transform figure, Vector3 eye) =>
        figure != Figure || Time.Now - Since is < 0 or >= Seconds || Vector3.DistanceSquared(eye, Eye) > StepMetres * StepMetres;
}
