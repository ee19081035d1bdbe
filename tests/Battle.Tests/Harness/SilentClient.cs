using Tavrin.Network;

namespace Tavrin.Battle.Tests;

/// <summary>A remote client as the server sees it, without a socket. It says nothing, and keeps only the objects that it is given.</summary>
public sealed class SilentClient : Connection
{
    readonly MessageReceiver messages = new(new NetworkObjects());

    SilentClient()
    {
        Ignored = MessageReceiver.MostIgnoredLogged;
        messages.Register(MessageIds.Spawn, (_, reader) =>
        {
            var netId = reader.ReadUInt32();
            const int PlaceBytes = sizeof(uint) + 1 + 10 * sizeof(float);
            Given[netId] = [.. reader.Rest.AsSpan(PlaceBytes)];
        }, needsAuthentication: false);
        messages.Register(MessageIds.Unspawn, (_, reader) => Given.Remove(reader.ReadUInt32()), needsAuthentication: false);
        messages.Register(MessageIds.Packed, (_, reader) =>
        {
            var row = PackedMessages.Unpack(reader);
            messages.Receive(this, row, 0, row.Length);
        }, needsAuthentication: false);
    }

    /// <summary>The objects that it has now, each with the state that came with it.</summary>
    public Dictionary<uint, byte[]> Given { get; } = [];

    public override string Address => "silent";

    /// <summary>For how long the server believes that it has heard nothing.</summary>
    public float SecondsUnheard { get; set; }

    public override float Silence => SecondsUnheard;

    /// <summary>Connected to the server that runs, and past its authenticator.</summary>
    public static SilentClient Join()
    {
        var client = new SilentClient();
        NetworkServer.Connect(client);
        NetworkServer.Accept(client);
        return client;
    }

    /// <summary>Connected, and in control of an object.</summary>
    public static SilentClient Play(NetworkIdentity player)
    {
        var client = Join();
        NetworkServer.SetPlayerObject(client, player);
        return client;
    }

    public bool Sees(NetworkIdentity o) => o.Observers.ContainsKey(Id);

    public bool Sees(NetworkComponent component) => Sees(component.Identity);

    private protected override void Close() => MarkClosed();

    private protected override void Transmit(ReadOnlySpan<byte> packet, bool isReliable)
    {
        if (isReliable) messages.Receive(this, packet.ToArray(), 0, packet.Length);
    }
}
