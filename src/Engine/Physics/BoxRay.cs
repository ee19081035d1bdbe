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

    readonly Vector128<float> origin;
    readonly Vector128<float> inverse;
    readonly Vector128<float> extents;

    /// <param name="halfExtents">Half the size of what moves; zero for a ray.</param>
    public BoxRay(Vector3 origin, Vector3 direction, Vector3 halfExtents = default)
    {
        // The fourth part of a node is a number: it is taken to zero.
        this.origin = Vector128.Create(origin.X, origin.Y, origin.Z, 1);
        inverse = Vector128.Create(Invert(direction.X), Invert(direction.Y), Invert(direction.Z), 0);
        extents = Vector128.Create(halfExtents.X, halfExtents.Y, halfExtents.Z, 0);
    }

    static float Invert(float x) => 1 / (MathF.Abs(x) > Tiny ? x : MathF.CopySign(Tiny, x));

    /// <summary>Whether the box is met within <paramref name="max"/>, and where it is entered; 0 from inside.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool Meets(in BoxNode box, float max, out float enter)
    {
        var a = (Vector128.LoadUnsafe(in box.Min.X) - extents - origin) * inverse;
        var b = (Vector128.LoadUnsafe(in box.Max.X) + extents - origin) * inverse;
        var near = Vector128.Min(a, b);
        var far = Vector128.Max(a, b).WithElement(3, max);
        near = Vector128.Max(near, Vector128.Shuffle(near, Vector128.Create(2, 3, 0, 1)));
        near = Vector128.Max(near, Vector128.Shuffle(near, Vector128.Create(1, 0, 3, 2)));
        far = Vector128.Min(far, Vector128.Shuffle(far, Vector128.Create(2, 3, 0, 1)));
        far = Vector128.Min(far, Vector128.Shuffle(far, Vector128.Create(1, 0, 3, 2)));
        enter = near.ToScalar();
        return enter <= far.ToScalar() * Slack;
    }
}
