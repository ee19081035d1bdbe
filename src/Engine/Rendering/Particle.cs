using System.Numerics;

namespace Tavrin.Engine;

/// <summary>One of a particle system's, as it is now.</summary>
public struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;
    /// <summary>Degrees about the way to the camera.</summary>
    public float Angle;
    public float Spin;
    /// <summary>Size in the world at its start.</summary>
    public float Size;
    public float Age;
    public float Life;
}
