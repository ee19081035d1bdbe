namespace Tavrin.Network;

/// <summary>The numbers by which names travel: the same in every process.</summary>
public static class NameHash
{
    public static uint Of(string name)
    {
        var hash = 23u;
        foreach (var unit in name) hash = hash * 31 + unit;
        return hash;
    }

    /// <summary>The number of a message type: the low half of its name's hash.</summary>
    public static ushort OfMessage(Type type) => (ushort)Of(type.Name);
}
