/*
 * Gives the scripting benchmark members that do next to nothing, so that the call dominates the
 * time. NoInlining keeps the C# baseline a real call.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Tavrin.Scripting.Bench;

public sealed class Target
{
    public int Value { get; set; }
    public Vector3 Place { get; set; }

    [MethodImpl(MethodImplOptions.NoInlining)]
    public int Sum(int a, int b, int c) => a + b + c;

    [MethodImpl(MethodImplOptions.NoInlining)]
    public bool Mix(int a, bool b, float c) => b && a > c;

    [MethodImpl(MethodImplOptions.NoInlining)]
    public int Measure(string text) => text.Length;
}
