using System.Net.Sockets;
using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// Starts and stops the server, the client or both, and hears of connections that come and go. It makes no player
/// objects and loads no scenes.
/// </summary>
public class NetworkManager : Component
{
    /// <summary>Where the client finds the server.</summary>
    public string NetworkAddress = "localhost";

    /// <summary>On a server, 0 takes a free one; see <see cref="NetworkServer.Port"/>.</summary>
    public int Port = 7777;

    public int MaxConnections = 100;

    public ENetworkMode Mode { get; private set; }

    /// <summary>Beside the manager; without one everybody is let in.</summary>
    public NetworkAuthenticator? Authenticator => SceneObject.Get<NetworkAuthenticator>();

    public bool StartServer() => StartServer(ENetworkMode.ServerOnly);

    /// <summary>Begins to connect; the notices tell what comes of it.</summary>
    public void StartClient()
    {
        if (NetworkClient.IsActive) return;
        Mode = ENetworkMode.ClientOnly;
        NetworkClient.Start(this);
    }

    /// <summary>Server and client in one process, on one set of objects.</summary>
    public bool StartHost()
    {
        if (NetworkClient.IsActive || !StartServer(ENetworkMode.Host)) return false;
        NetworkClient.StartOnHost(this);
        return true;
    }

    public void StopServer()
    {
        if (!NetworkServer.IsActive) return;
        OnStopServer();
        NetworkServer.Stop();
        Mode = ENetworkMode.Offline;
    }

    public void StopClient()
    {
        if (!NetworkClient.IsActive) return;
        OnStopClient();
        NetworkClient.Stop();
        Mode = NetworkServer.IsActive ? ENetworkMode.ServerOnly : ENetworkMode.Offline;
    }

    public void StopHost()
    {
        StopClient();
        StopServer();
    }

    protected internal virtual void OnStartServer() { }

    protected internal virtual void OnStopServer() { }

    /// <summary>A client was let in.</summary>
    protected internal virtual void OnServerConnect(Connection connection) { }

    /// <summary>After the arrival of a client, when it can be sent messages of any kind.</summary>
    protected internal virtual void OnServerReady(Connection connection) { }

    /// <summary>A client has gone. Its player object can still be read; afterwards it lives on without an owner.</summary>
    protected internal virtual void OnServerDisconnect(Connection connection) { }

    protected internal virtual void OnStartClient() { }

    /// <summary>Also when the client stops of its own accord, then without the notice of a lost connection.</summary>
    protected internal virtual void OnStopClient() { }

    /// <summary>The server has let this client in.</summary>
    protected internal virtual void OnClientConnect(Connection connection) { }

    /// <summary>The connection broke, or never came about; then there is none. The base stops the client.</summary>
    protected internal virtual void OnClientDisconnect(Connection? connection) => StopClient();

    protected internal virtual void OnClientError(SocketError error) { }

    protected override void OnDestroyed() => StopHost();

    bool StartServer(ENetworkMode mode)
    {
        if (NetworkServer.IsActive) return false;
        Mode = mode;
        if (!NetworkServer.Start(this))
        {
            Mode = ENetworkMode.Offline;
            return false;
        }
        Authenticator?.OnStartServer();
        OnStartServer();
        return true;
    }
}
