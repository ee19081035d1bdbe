using System.Numerics;
using System.Runtime.InteropServices;

namespace Tavrin.Engine;

/// <summary>A box of a tree, with two boxes or a few items in it.</summary>
[StructLayout(LayoutKind.Sequential)]
struct BoxNode
{
    public Vector3 Min;
    /// <summary>The first of two child nodes, or the first item.</summary>
    public int First;
    public Vector3 Max;
    /// <summary>The number of items; 0 for a node with children.</summary>
    public int Count;

    public BoxNode(Bounds bounds)
    {
        // A hair of room, so that a flat box is still met along its plane.
        var pad = (Vector3.Abs(bounds.Min) + Vector3.Abs(bounds.Max)) * 1e-6f + new Vector3(1e-6f);
        Min = bounds.Min - pad;
        Max = bounds.Max + pad;
    }
}
