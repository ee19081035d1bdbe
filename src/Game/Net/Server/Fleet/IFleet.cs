namespace Tavrin.Net;

/// <summary>The service that starts battle servers and hands them their sessions. Its calls block, briefly.</summary>
public interface IFleet
{
    FleetOutcome Init();

    FleetOutcome ProcessReady(int port, IReadOnlyList<string> logFolders, FleetCallbacks callbacks);

    /// <summary>Players may come now.</summary>
    /// <param name="port">Where the server listens, which is known only now if it was ready on any free one.</param>
    FleetOutcome ActivateGameSession(int port);

    /// <summary>Null for a session that does not belong to this round. A good one is accepted again and again.</summary>
    FleetPlayer? AcceptPlayerSession(string playerSessionId);

    void RemovePlayerSession(string playerSessionId);

    /// <summary>The server is ready for the next session, unless it has said that it leaves.</summary>
    FleetOutcome TerminateGameSession();

    /// <summary>The running session is the last. Any thread may call it.</summary>
    void Leave();

    FleetOutcome ProcessEnding();
}
