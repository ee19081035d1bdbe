using LiteNetLib;
using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// The client of this process: its link to the server, its messages and the objects that the server shows it. A
/// <see cref="NetworkManager"/> starts and stops it.
/// </summary>
public static partial class NetworkClient
{
    static readonly NetworkObjects objects = new();
    static readonly MessageReceiver receiver = new(objects) { Before = static id => { if (id != MessageIds.Spawn) StartArrived(); } };
    static readonly NetworkWriter restored = new();
    /// <summary>The messages that are handled came packed or shortened.</summary>
    static bool isInRow;
    static NetworkManager manager = null!;
    static Transport? transport;

    static NetworkClient() => Statics.OnReset(() =>
    {
        Stop();
        receiver.Clear();
    });

    /// <summary>Started: connected, or trying to be.</summary>
    public static bool IsActive { get; private set; }

    public static bool IsConnected => Connection is { IsOpen: true };

    /// <summary>The server has let this client in.</summary>
    public static bool IsReady => Connection is { IsReady: true, IsOpen: true };

    /// <summary>The server has refused this client because their messages differ.</summary>
    public static bool MetOtherBuild => transport is { WasOfOtherBuild: true };

    /// <summary>The link to the server; null until there is one.</summary>
    public static Connection? Connection { get; private set; }

    /// <summary>Calls <paramref name="handle"/> for each message of a type. A later registration replaces an earlier one.</summary>
    public static void Register<T>(Action<Connection, T> handle, bool needsAuthentication = true) where T : struct, INetworkMessage =>
        receiver.Register(handle, needsAuthentication);

    public static void Unregister<T>() where T : struct, INetworkMessage => receiver.Unregister(Message<T>.Id);

    /// <summary>Logs a warning and gives true where no client is active.</summary>
    public static bool IsOff(Type type, string function)
    {
        if (IsActive) return false;
        EngineLog.Warning($"[Client] function '{Signature.Of(type, function)}' called when client was not active");
        return true;
    }

    /// <summary>Begins to connect. An address without a server behind it shows later.</summary>
    internal static void Start(NetworkManager owner)
    {
        Begin(owner);
        var attempt = new Transport
        {
            Receiver = receiver,
            HasRoom = static () => false,
            // The server's greeting tells that it is ready for messages.
            Connected = static _ => { },
            Disconnected = Disconnect,
            Failed = Lose,
            SocketFailed = static error => Guard.Run(() => manager.OnClientError(error), manager),
        };
        transport = attempt;
        if (!attempt.Start() || !attempt.Connect(owner.NetworkAddress, owner.Port)) MainThread.Post(() => LoseAttempt(attempt));
    }

    /// <summary>Becomes the client of the server in this process.</summary>
    internal static void StartOnHost(NetworkManager owner)
    {
        Begin(owner);
        var (onServer, onClient) = LocalConnection.NewPair();
        NetworkServer.ConnectLocal(onServer);
        Connect(onClient);
    }

    /// <summary>Takes away all objects and ends the link. The server learns of it, the manager's "lost" notice stays away.</summary>
    internal static void Stop()
    {
        if (!IsActive) return;
        RemoveAll();
        var connection = Connection;
        Connection = null;
        connection?.Flush();
        connection?.MarkClosed();
        transport?.Stop();
        transport = null;
        FrameLoop.Receive.Remove(Receive);
        FrameLoop.Send.Remove(EndFrame);
        IsActive = false;
        if (connection is LocalConnection) NetworkServer.DisconnectLocal();
    }

    /// <summary>Goes on without waiting for the authenticator's word. The server still decides whom it lets in.</summary>
    public static void MarkReady()
    {
        if (Connection != null) Accept(Connection);
    }

    /// <summary>The authenticator says that the server has accepted this client.</summary>
    internal static void Accept(Connection connection)
    {
        if (connection.IsReady || !connection.IsOpen) return;
        connection.IsAuthenticated = connection.IsReady = true;
        Guard.Run(() => manager.OnClientConnect(connection), manager);
    }

    static void Begin(NetworkManager owner)
    {
        manager = owner;
        receiver.Register(MessageIds.Ready, static (server, _) => Connect(server), needsAuthentication: false);
        receiver.Register(MessageIds.Spawn, ReceiveSpawn, needsAuthentication: false);
        receiver.Register(MessageIds.Unspawn, ReceiveUnspawn, needsAuthentication: false);
        receiver.Register(MessageIds.State, ReceiveState, needsAuthentication: false);
        receiver.Register(MessageIds.Owner, ReceiveOwner, needsAuthentication: false);
        receiver.Register(MessageIds.Call, ReceiveCall, needsAuthentication: false);
        receiver.Register(MessageIds.Command, RefuseCommand, needsAuthentication: false);
        receiver.Register(MessageIds.Movement, ReceiveMovement, needsAuthentication: false);
        receiver.Register(MessageIds.Packed, ReceivePacked, needsAuthentication: false);
        receiver.Register(MessageIds.Shortened, ReceiveShortened, needsAuthentication: false);
        IsActive = true;
        PlacedObjects.Forget();
        FrameLoop.Receive.Add(Receive);
        FrameLoop.Send.Add(EndFrame);
        owner.Authenticator?.OnStartClient();
        owner.OnStartClient();
    }

    static void Connect(Connection connection)
    {
        Connection = connection;
        if (manager.Authenticator is { } authenticator) Guard.Run(() => authenticator.OnClientAuthenticate(connection), authenticator);
        else Accept(connection);
    }

    /// <summary>
    /// On a busy machine a client may speak before the server has put it on its list, or be silent until it is off it again,
    /// and is sent away. As long as it has not been let in, it tries again.
    /// </summary>
    static void Disconnect(Connection connection, DisconnectReason reason)
    {
        var triesAgain = !connection.IsAuthenticated && reason == DisconnectReason.PeerNotFound && transport!.Connect(manager.NetworkAddress, manager.Port);
        if (triesAgain) Connection = null;
        else Lose("the connection was lost");
    }

    static void LoseAttempt(Transport attempt)
    {
        if (transport == attempt) Lose("there is no such address");
    }

    /// <summary>The link broke, or never came about. The manager may start the client again in its notice.</summary>
    static void Lose(string reason)
    {
        var lost = transport;
        EngineLog.Warning($"No link to the server at {manager.NetworkAddress}:{manager.Port}: {reason}.");
        Guard.Run(() => manager.OnClientDisconnect(Connection), manager);
        if (IsActive && transport == lost) manager.StopClient();
    }

    static void Receive()
    {
        // The server's own are not here; those of the scene would be doubles without a life.
        if (!NetworkServer.IsActive) PlacedObjects.Find(static o => o.SceneObject.Active = false);
        Connection?.NoteSilence();
        transport?.Poll();
        if (Connection is not LocalConnection local) return;
        local.Receive(receiver);
        if (!local.IsOpen && Connection == local) Lose("it was closed");
    }

    static void ReceivePacked(Connection from, NetworkReader reader)
    {
        RefuseNesting();
        var messages = PackedMessages.Unpack(reader);
        ReceiveRow(from, messages, messages.Length);
    }

    static void ReceiveShortened(Connection from, NetworkReader reader)
    {
        RefuseNesting();
        from.Repeats.Restore(reader, restored);
        ReceiveRow(from, restored.Buffer, restored.Length);
    }

    /// <summary>A server packs or shortens a row once. Many within each other would overflow the stack.</summary>
    static void RefuseNesting()
    {
        if (isInRow) throw new WireException("A packed row holds another one.");
    }

    static void ReceiveRow(Connection from, byte[] messages, int length)
    {
        isInRow = true;
        receiver.Receive(from, messages, 0, length);
        isInRow = false;
    }

    static void EndFrame()
    {
        Connection?.Flush();
        transport?.Push();
    }
}
