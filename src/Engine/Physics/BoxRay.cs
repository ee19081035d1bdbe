using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Tavrin.Engine;

/// <summary>A ray, or a moving box, made ready to be tested against many upright boxes.</summary>
readonly struct BoxRay
{
    const float Tiny = 1e-18f;
    /// <summary>Rounding must never hide a box that the ray grazes.</summary>
    const float Slack = 1.000001f;

    readonly Vector128<float> lowX, lowY, lowZ, highX, highY, highZ, inverseX, inverseY, inverseZ;

    /// <param name="halfExtents">Half the size of what moves; zero for a ray.</param>
    public BoxRay(Vector3 origin, Vector3 direction, Vector3 halfExtents = default)
    {
        var low = origin + halfExtents;
        var high = origin - halfExtents;
        lowX = Vector128.Create(low.X);
        lowY = Vector128.Create(low.Y);
        lowZ = Vector128.Create(low.Z);
        highX = Vector128.Create(high.X);
        highY = Vector128.Create(high.Y);
        highZ = Vector128.Create(high.Z);
        inverseX = Vector128.Create(Invert(direction.X));
        inverseY = Vector128.Create(Invert(direction.Y));
        inverseZ = Vector128.Create(Invert(direction.Z));
    }

    /// <summary>Never infinite, so that no sum loses its value.</summary>
    public static float Invert(float x) => 1 / (MathF.Abs(x) > Tiny ? x : MathF.CopySign(Tiny, x));

    /// <summary>A bit for each box that is met within <paramref name="max"/>, and where they are entered; 0 from inside.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public uint Meets(in FourBoxes boxes, float max, out Vector128<float> enter)
    {
        var (minX, maxX) = ((boxes.MinX - lowX) * inverseX, (boxes.MaxX - highX) * inverseX);
        var (minY, maxY) = ((boxes.MinY - lowY) * inverseY, (boxes.MaxY - highY) * inverseY);
        var (minZ, maxZ) = ((boxes.MinZ - lowZ) * inverseZ, (boxes.MaxZ - highZ) * inverseZ);
        // The constants stand first: where the other value is none, as in an empty place, it is kept.
        enter = Vector128.MaxNative(
            Vector128.MaxNative(Vector128<float>.Zero, Vector128.MinNative(minX, maxX)),
            Vector128.MaxNative(Vector128.MinNative(minY, maxY), Vector128.MinNative(minZ, maxZ)));
        var exit = Vector128.MinNative(
            Vector128.MinNative(Vector128.Create(max), Vector128.MaxNative(minX, maxX)),
            Vector128.MinNative(Vector128.MaxNative(minY, maxY), Vector128.MaxNative(minZ, maxZ)));
        return Vector128.LessThanOrEqual(enter, exit * Slack).ExtractMostSignificantBits();
    }

    /// <summary>The same for a single box.</summary>
    public bool Meets(Bounds box, float max, out float enter)
    {
        var met = Meets(new FourBoxes(box), max, out var enters) != 0;
        enter = enters.ToScalar();
        return met;
    }
}
