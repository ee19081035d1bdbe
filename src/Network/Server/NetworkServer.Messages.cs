using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>What clients send about objects. It counts only from the owner of the object.</summary>
public static partial class NetworkServer
{
    /// <summary>Hands over a packet as if it had just arrived.</summary>
    internal static void Receive(Connection from, byte[] bytes, int start, int length) => receiver.Receive(from, bytes, start, length);

    static void ReceiveCommand(Connection from, NetworkReader reader)
    {
        if (FindOwned(from, reader.ReadUInt32(), reader.ReadByte()) is { } component)
            component.ReceiveCommand(reader, from);
    }

    /// <summary>A client cannot run on the server what the server runs on clients.</summary>
    static void RefuseCall(Connection from, NetworkReader reader)
    {
        if (FindOwned(from, reader.ReadUInt32(), reader.ReadByte()) is { } component && from.Ignored++ < MessageReceiver.MostIgnoredLogged)
            EngineLog.Error($"{component.DescribeCall(reader)} called on server.");
    }

    static void ReceiveMovement(Connection from, NetworkReader reader)
    {
        while (reader.Remaining > 0)
        {
            var netId = reader.ReadVarint();
            var place = reader.ReadByte();
            var rest = reader.BeginPart(reader.ReadByte());
            FindOwned(from, netId, place)?.ReadMovement(reader);
            reader.EndPart(rest);
        }
    }

    static NetworkComponent? FindOwned(Connection from, uint netId, int place) =>
        Objects.Find(netId) is { } o && o.Owner == from ? o.LiveComponentAt(place) : null;
}
