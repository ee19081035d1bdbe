namespace Tavrin.Scripting;

/// <summary>
/// The start of every userdata of ours. An object's names the slot that holds it; that of a plain value names its
/// type, and the value itself follows.
/// </summary>
readonly struct UserdataHeader
{
    /// <summary>Tells our userdata from those of native modules.</summary>
    static readonly long ours = Random.Shared.NextInt64(1, long.MaxValue);

    readonly long mark;

    UserdataHeader(int slot, int valueType)
    {
        mark = ours;
        Slot = slot;
        ValueType = valueType;
    }

    public int Slot { get; }
    public int ValueType { get; }
    public bool IsOurs => mark == ours;

    public static UserdataHeader ForObject(int slot) => new(slot, 0);
    public static UserdataHeader ForValue(int type) => new(0, type);
}
