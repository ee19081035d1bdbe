using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// Decides who may connect. It sits beside the <see cref="NetworkManager"/>. Each side says when it accepts the other; a
/// refused connection is closed by whoever refuses it.
/// </summary>
public abstract class NetworkAuthenticator : Component
{
    /// <summary>The place to register the messages that both sides exchange before they know each other.</summary>
    protected internal virtual void OnStartServer() { }

    protected internal virtual void OnStartClient() { }

    /// <summary>A client has connected.</summary>
    protected internal virtual void OnServerAuthenticate(Connection connection) { }

    /// <summary>This client has reached the server.</summary>
    protected internal virtual void OnClientAuthenticate(Connection connection) { }

    /// <summary>Lets the client in. Its arrival is announced inside the call.</summary>
    protected static void AcceptOnServer(Connection connection) => NetworkServer.Accept(connection);

    /// <summary>The server has let this client in.</summary>
    protected static void AcceptOnClient(Connection connection) => NetworkClient.Accept(connection);
}
