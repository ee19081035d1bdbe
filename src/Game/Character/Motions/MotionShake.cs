using System.Numerics;

namespace Tavrin.Character;

// Shell: moves nothing.
/// <summary>Shakes an object in its place.</summary>
public sealed class MotionShake : Motion
{
    public ShakeType ShakeType;
    public Vector3 ShakeRange;
    public float ShakeTime;
}
