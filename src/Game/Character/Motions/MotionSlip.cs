using System.Numerics;

namespace Tavrin.Character;

// Shell: moves nothing.
/// <summary>Slides an object along a direction.</summary>
public sealed class MotionSlip : Motion
{
    public Vector3 Forward;
}
