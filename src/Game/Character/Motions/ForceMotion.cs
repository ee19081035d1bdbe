using System.Numerics;

namespace Tavrin.Character;

/// <summary>A push from outside, spread evenly over a time.</summary>
public sealed class ForceMotion(Vector3 motion, float time)
{
    /// <summary>The whole way.</summary>
    public Vector3 Motion { get; } = motion;

    /// <summary>The seconds that are left.</summary>
    public float Time { get; set; } = time;

    /// <summary>The way in a second.</summary>
    public Vector3 Delta { get; } = motion / time;
}
