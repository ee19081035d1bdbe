using System.Collections.Concurrent;
using TcpSocket.Proto;

namespace Tavrin.Lobby;

/// <summary>The program's own handlers, one a command. What they take never reaches the scripts.</summary>
public sealed class CmdRegistrar
{
    readonly ConcurrentDictionary<uint, Func<CmdPacket, bool>> handlers = new();

    public void RegisteHandle(uint cmd, Func<CmdPacket, bool> handler)
    {
        if (!handlers.TryAdd(cmd, handler)) throw new ArgumentException($"Command {cmd} has a handler already");
    }

    public bool UnRegisteHandle(uint cmd) => handlers.TryRemove(cmd, out _);

    /// <summary>True when the command has a handler, whatever that handler answers.</summary>
    public bool DoHandle(CmdPacket packet)
    {
        if (packet.Head is null) throw new InvalidDataException("The packet has no head");
        if (!handlers.TryGetValue(packet.Head.Cmd, out var handler)) return false;

        handler(packet);
        return true;
    }
}
