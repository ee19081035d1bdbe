using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Values at ascending times, straight lines between them.</summary>
public sealed class Curve<T>(float[] times, T[] values) where T : struct
{
    public static readonly Curve<T> Empty = new([], []);

    public float[] Times { get; } = times;
    public T[] Values { get; } = values;
    public bool IsEmpty => Times.Length == 0;

    /// <summary>The keys around a time and how far it lies between them.</summary>
    internal (int From, int To, float Between) Find(float time)
    {
        var next = Array.BinarySearch(Times, time);
        if (next >= 0) return (next, next, 0);
        next = ~next;
        if (next == 0) return (0, 0, 0);
        if (next == Times.Length) return (next - 1, next - 1, 0);
        var start = Times[next - 1];
        return (next - 1, next, (time - start) / (Times[next] - start));
    }
}

static class Curves
{
    public static Vector3 At(this Curve<Vector3> curve, float time)
    {
        var (from, to, between) = curve.Find(time);
        return Vector3.Lerp(curve.Values[from], curve.Values[to], between);
    }

    public static Quaternion At(this Curve<Quaternion> curve, float time)
    {
        var (from, to, between) = curve.Find(time);
        return Quaternion.Slerp(curve.Values[from], curve.Values[to], between);
    }
}
