namespace Tavrin.Network;

/// <summary>
/// A hash over the layout of everything that travels. A client shows it when it connects, so that one of another
/// build is refused instead of misread.
/// </summary>
public static class WireLayout
{
    static readonly HashSet<ulong> parts = [];

    public static ulong Hash { get; private set; }

    /// <summary>Called by generated code, for each assembly, in any order.</summary>
    public static void Add(ulong hash)
    {
        if (parts.Add(hash)) Hash ^= hash;
    }
}
