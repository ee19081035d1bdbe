using Tavrin.Network;

namespace Tavrin.Battle.Tests;

/// <summary>A remote client as the server sees it, without a socket. It says nothing, and what it is sent is lost.</summary>
public sealed class SilentClient : Connection
{
    SilentClient() { }

    public override string Address => "silent";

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

    private protected override void Transmit(ReadOnlySpan<byte> packet, bool isReliable) { }
}
