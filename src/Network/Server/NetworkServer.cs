using System.Net;
using System.Net.Sockets;
using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// The server of this process: its clients, its messages and the objects that it shares with them. A
/// <see cref="NetworkManager"/> starts and stops it.
/// </summary>
public static partial class NetworkServer
{
    /// <summary>A connection that has been silent for so long takes up no place, so that a returning player finds one.</summary>
    const float LongestSilence = 3;

    static readonly NetworkObjects objects = new();
    static readonly MessageReceiver receiver = new(objects);
    static readonly Dictionary<int, Connection> connections = [];
    static NetworkManager manager = null!;
    static Transport? transport;
    /// <summary>The host's own client.</summary>
    static LocalConnection? local;

    static NetworkServer() => Statics.OnReset(() =>
    {
        Stop();
        receiver.Clear();
        ListenAddress = IPAddress.Loopback;
    });

    public static bool IsActive { get; private set; }

    /// <summary>The process is its own client, too.</summary>
    public static bool IsHost => IsActive && manager.Mode == ENetworkMode.Host;

    /// <summary>All open connections, by their ids.</summary>
    public static IReadOnlyDictionary<int, Connection> Connections => connections;

    /// <summary>Where it will listen: to this machine alone, unless somebody opens it.</summary>
    public static IPAddress ListenAddress { get; set; } = IPAddress.Loopback;

    /// <summary>The port on which it listens.</summary>
    public static int Port => transport?.Port ?? 0;

    /// <summary>Nobody else has the port now.</summary>
    public static bool IsFree(int port)
    {
        try
        {
            using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
            socket.Bind(new IPEndPoint(ListenAddress, port));
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    /// <summary>Calls <paramref name="handle"/> for each message of a type. A later registration replaces an earlier one.</summary>
    public static void Register<T>(Action<Connection, T> handle, bool needsAuthentication = true) where T : struct, INetworkMessage =>
        receiver.Register(handle, needsAuthentication);

    public static void Unregister<T>() where T : struct, INetworkMessage => receiver.Unregister(Message<T>.Id);

    /// <summary>Logs a warning and gives true where no server is active.</summary>
    public static bool IsOff(Type type, string function)
    {
        if (IsActive) return false;
        EngineLog.Warning($"[Server] function '{Signature.Of(type, function)}' called when server was not active");
        return true;
    }

    internal static MessageReceiver Receiver => receiver;

    /// <summary>Hardly ever, so each object need not ask all who see it.</summary>
    internal static bool IsSomebodyCatchingUp { get; private set; }

    /// <inheritdoc cref="Transport.Timeout"/>
    internal static int Timeout { set => transport!.Timeout = value; }

    internal static bool Start(NetworkManager owner)
    {
        manager = owner;
        transport = new Transport
        {
            Receiver = receiver,
            HasRoom = HasRoom,
            Connected = Greet,
            Disconnected = static (connection, _) => Disconnect(connection),
            Failed = static _ => { },
            SocketFailed = static error => EngineLog.Error($"The server's socket failed: {error}."),
        };
        if (!transport.Listen(ListenAddress, owner.Port))
        {
            transport = null;
            // A host's own client needs no socket. A battle server on the same machine may have the port.
            if (owner.Mode != ENetworkMode.Host)
            {
                EngineLog.Error($"The server cannot listen on port {owner.Port}.");
                return false;
            }
            EngineLog.Warning($"Nobody can join this host: port {owner.Port} is taken.");
        }
        receiver.Register(MessageIds.Command, ReceiveCommand);
        receiver.Register(MessageIds.Call, RefuseCall);
        receiver.Register(MessageIds.Movement, ReceiveMovement);
        IsActive = true;
        PlacedObjects.Forget();
        FrameLoop.Receive.Add(Receive);
        FrameLoop.Send.Add(EndFrame);
        return true;
    }

    /// <summary>Takes all objects off the network and destroys them, then closes all connections.</summary>
    internal static void Stop()
    {
        if (!IsActive) return;
        DestroyAll();
        foreach (var connection in connections.Values) connection.Flush();
        transport?.Stop();
        transport = null;
        local = null;
        foreach (var connection in connections.Values) connection.MarkClosed();
        connections.Clear();
        FrameLoop.Receive.Remove(Receive);
        FrameLoop.Send.Remove(EndFrame);
        IsActive = false;
    }

    /// <summary>The host's own client comes in.</summary>
    internal static void ConnectLocal(LocalConnection connection)
    {
        local = connection;
        Connect(connection);
    }

    internal static void DisconnectLocal()
    {
        if (local is not { } connection) return;
        local = null;
        connection.MarkClosed();
        Disconnect(connection);
    }

    /// <summary>The authenticator lets the client in.</summary>
    internal static void Accept(Connection connection)
    {
        if (connection.IsReady || !connection.IsOpen) return;
        // Others have been let in since he came to the door.
        if (connection is PeerConnection && !HasRoom())
        {
            connection.Disconnect();
            return;
        }
        connection.IsAuthenticated = true;
        Guard.Run(() => manager.OnServerConnect(connection), manager);
        connection.IsReady = true;
        Guard.Run(() => manager.OnServerReady(connection), manager);
    }

    internal static bool IsSeenOnHost(NetworkIdentity o) => local != null && o.Observers.ContainsKey(local.Id);

    /// <summary>Who has not been let in yet has no place: he waits at the door.</summary>
    static bool HasRoom()
    {
        var count = 0;
        foreach (var connection in connections.Values)
            if (connection.IsAuthenticated && connection.Silence < LongestSilence) count++;
        return count < manager.MaxConnections;
    }

    static void Greet(PeerConnection connection)
    {
        connection.Append(BitConverter.GetBytes(MessageIds.Ready));
        Connect(connection);
    }

    internal static void Connect(Connection connection)
    {
        connection.LeadsToClient = true;
        connections.Add(connection.Id, connection);
        if (manager.Authenticator is { } authenticator) Guard.Run(() => authenticator.OnServerAuthenticate(connection), authenticator);
        else Accept(connection);
    }

    internal static void Disconnect(Connection connection)
    {
        if (!connections.Remove(connection.Id)) return;
        if (connection.IsReady) Guard.Run(() => manager.OnServerDisconnect(connection), manager);
        LoseObjects(connection);
    }

    static void Receive()
    {
        PlacedObjects.Find(static o => Spawn(o.SceneObject));
        IsSomebodyCatchingUp = false;
        foreach (var connection in connections.Values)
        {
            connection.NoteSilence();
            IsSomebodyCatchingUp |= connection.IsCatchingUp;
        }
        transport?.Poll();
        local?.Receive(receiver);
        if (local is { IsOpen: false }) DisconnectLocal();
    }

    /// <summary>New objects, changed states and all that was sent in this frame leave together.</summary>
    static void EndFrame()
    {
        SendObjects();
        foreach (var connection in connections.Values) connection.Flush();
        transport?.Push();
    }
}
