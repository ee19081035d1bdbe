using System.Numerics;

namespace Tavrin.Engine;

/// <summary>The one random generator of the program. A seed makes a run repeatable.</summary>
public static class Randoms
{
    static Random random = new();

    static Randoms() => Statics.OnReset(() => Seed(1));

    public static void Seed(int seed) => random = new Random(seed);

    /// <summary>From 0 to 1.</summary>
    public static float Value => Range(0f, 1f);

    /// <summary>A whole number from <paramref name="min"/>, without <paramref name="max"/>; min when nothing lies between.</summary>
    public static int Range(int min, int max) => max > min ? random.Next(min, max) : min;

    /// <summary>A number between two others, both included.</summary>
    public static float Range(float min, float max) => min + (max - min) * (random.Next(0x1000001) / (float)0x1000000);

    public static Vector2 InsideCircle()
    {
        var (sin, cos) = MathF.SinCos(Range(0f, MathF.Tau));
        return new Vector2(cos, sin) * MathF.Sqrt(Value);
    }

    public static Vector3 OnSphere()
    {
        var z = Range(-1f, 1f);
        var (sin, cos) = MathF.SinCos(Range(0f, MathF.Tau));
        return new Vector3(cos, sin, 0) * MathF.Sqrt(1 - z * z) + new Vector3(0, 0, z);
    }

    public static Vector3 InsideSphere() => OnSphere() * MathF.Cbrt(Value);
}
