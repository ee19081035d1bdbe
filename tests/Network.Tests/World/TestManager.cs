/*
 * Traces connections as they come and go on either side, in fixed phrases that tests wait for,
 * such as "client: connect" in TestServer.AddPlayer.
 */
namespace Tavrin.Network.Tests;

/// <summary>Tells of connections that come and go.</summary>
public sealed class TestManager : NetworkManager
{
    protected internal override void OnServerConnect(Connection connection) => Trace.Write("server: connect");

    /// <summary>
    /// A connection that never got a player object is traced as "nobody".
    /// </summary>
    protected internal override void OnServerDisconnect(Connection connection) =>
        Trace.Write($"server: disconnect of {connection.PlayerObject?.NetId.ToString() ?? "nobody"}");

    protected internal override void OnClientConnect(Connection connection) => Trace.Write("client: connect");

    /// <summary>
    /// The trace comes before the base call, so "client: lost" stands ahead of whatever the base
    /// sets off.
    /// </summary>
    protected internal override void OnClientDisconnect(Connection? connection)
    {
        Trace.Write("client: lost");
        base.OnClientDisconnect(connection);
    }

    protected internal override void OnStopClient() => Trace.Write("client: stop");
}
