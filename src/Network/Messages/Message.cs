namespace Tavrin.Network;

/// <summary>The number of a message type.</summary>
static class Message<T> where T : struct, INetworkMessage
{
    public static readonly ushort Id = NameHash.OfMessage(typeof(T));
}
