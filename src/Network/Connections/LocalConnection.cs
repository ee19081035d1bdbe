namespace Tavrin.Network;

/// <summary>
/// An end of the link between a host's server and its own client: a queue in the process. What one end sends in a
/// frame, the other receives at the start of the next.
/// </summary>
public sealed class LocalConnection : Connection
{
    LocalConnection other = null!;
    NetworkWriter inbox = new();
    NetworkWriter spare = new();

    LocalConnection() { }

    public override string Address => "localhost";

    internal static (LocalConnection OnServer, LocalConnection OnClient) NewPair()
    {
        var (server, client) = (new LocalConnection(), new LocalConnection());
        (server.other, client.other) = (client, server);
        return (server, client);
    }

    internal void Receive(MessageReceiver receiver)
    {
        if (inbox.Length == 0) return;
        (inbox, spare) = (spare, inbox);
        receiver.Receive(this, spare.Buffer, 0, spare.Length);
        spare.Clear();
    }

    private protected override void Close()
    {
        MarkClosed();
        other.MarkClosed();
    }

    private protected override void Transmit(ReadOnlySpan<byte> packet, bool isReliable) => other.inbox.WriteBytes(packet);
}
