/*
 * Runs a lobby as a child process and points this client at it. The constructor starts the child,
 * whose output goes to ReadPort; the port found there reaches LobbyAccess on the main thread.
 * Watch, called by the frame loop, notices when the child has ended, clears that address and
 * starts a second one at most.
 */
using System.Globalization;
using Tavrin.Engine;
using Tavrin.Lobby;
using Tavrin.Services;

namespace Tavrin.Launcher;

/// <summary>The lobby that a client starts for itself. If it dies it is started again, once; then the client is offline.</summary>
sealed class OwnServices : IDisposable
{
    const int MostStarts = 2;
    const int FramesBetweenLooks = 30;

    readonly IReadOnlyList<string> inherited;
    OwnedProcess? process;
    /// <summary>
    /// Counts failed attempts too.
    /// </summary>
    int starts;

    public OwnServices(IReadOnlyList<string> inherited)
    {
        this.inherited = inherited;
        Start();
        FrameLoop.Receive.Add(Watch);
    }

    public void Dispose() => process?.EndNow();

    static void ReadPort(string line)
    {
        if (!line.StartsWith(LobbyRole.PortLine, StringComparison.Ordinal)) return;
        var port = int.Parse(line[LobbyRole.PortLine.Length..], CultureInfo.InvariantCulture);
        MainThread.Post(() => LobbyAccess.Set("127.0.0.1", port, isOwn: true));
    }

    void Start()
    {
        starts++;
        try
        {
            // Port 0 lets the system choose a free one, so the address is known only once the
            // child prints it.
            process = new OwnedProcess(ERole.Lobby.Name(), Path.Combine(Folders.Data, "services"), ["--port", "0", .. inherited], ReadPort);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The game's own lobby cannot start, so there is only training: {error.Message}");
        }
    }

    void Watch()
    {
        // Looks at frames 30, 60 and so on. A start that failed leaves no process, so it is not
        // repeated here.
        if (Time.Frame % FramesBetweenLooks != 0 || FrameLoop.IsQuitting || process is not { HasEnded: true }) return;
        process = null;
        LobbyAccess.Set("", 0);
        EngineLog.Warning(starts < MostStarts ? "The game's own lobby has ended, and is started again." : "The game's own lobby has ended again. Training still works.");
        if (starts < MostStarts) Start();
    }
}
