using System.ComponentModel;
using System.Globalization;
using System.Text.Json;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Services.Http;
using static Tavrin.Services.Fleet.FleetServer;

namespace Tavrin.Services.Fleet;

/// <summary>A fleet on this machine. It keeps one server ready, and answers each of them the routes of an Agones sidecar.</summary>
/// <param name="firstPort">0 lets each server take a free one.</param>
sealed class LocalFleet(IServerLauncher launcher, ServiceClock clock, string url, int firstPort)
{
    public const string Route = "/fleet/";

    /// <summary>For a server to get ready, to get active, or to be heard again. Whoever replaces a slow one makes a busy machine slower.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(60);
    /// <summary>A server that cannot start at all is not started again and again at once.</summary>
    static readonly TimeSpan restartPause = TimeSpan.FromSeconds(2);

    /// <summary>A full disk or a folder of somebody else's takes longer.</summary>
    static readonly TimeSpan failurePause = TimeSpan.FromSeconds(10);

    readonly List<FleetServer> servers = [];
    TimeSpan nextStart;
    int portOffset;

    /// <summary>Null while none is ready. Annotations outlive a round, so each allocation brings all of them.</summary>
    public FleetServer? Allocate(Dictionary<string, string> annotations)
    {
        if (servers.Find(static each => each.State == EState.Ready) is not { } server) return null;
        server.Enter(EState.Allocated, clock.Now);
        server.RoundId = annotations[FleetAnnotations.RoundId];
        foreach (var (key, value) in annotations) server.Annotations[key] = value;
        return server;
    }

    /// <summary>All servers that there may be have a round.</summary>
    public bool IsFull => servers.Count == ServiceOptions.MostServers && servers.TrueForAll(static each => each.State == EState.Allocated);

    /// <summary>Ends the round of a server on which nobody plays. Another one takes its place.</summary>
    public void Free(FleetServer deserted) => Drop(deserted, "is empty while others wait", clock.Now);

    public void Tick()
    {
        var now = clock.Now;
        foreach (var server in servers.ToArray())
            if (FindFault(server, now) is { } fault) Drop(server, fault, now);
        var hasSpare = servers.Exists(static each => each.State is EState.Scheduled or EState.Ready);
        if (!hasSpare && servers.Count < ServiceOptions.MostServers && now >= nextStart) Start(now);
    }

    /// <summary>Call it without the lock: the servers still talk to the fleet while they end.</summary>
    public void EndAll()
    {
        foreach (var server in servers) server.Process.End();
        foreach (var server in servers) server.Process.EndNow();
    }

    public HttpAnswer Answer(HttpCall call)
    {
        if (call.Path[Route.Length..].Split('/', 2) is not [var key, var route]) return HttpAnswer.Empty(404);
        if (!call.IsLocal || servers.Find(each => each.Key == key) is not { } server) return HttpAnswer.Empty(404);
        var now = clock.Now;
        // A hung server still looks at its state, but no longer says that it is well.
        if (call.Method != "GET") server.LastHeard = now;
        switch (call.Method, route)
        {
            case ("GET", "gameserver"):
                return new HttpAnswer(200, new { object_meta = new { annotations = server.Annotations.ToDictionary() }, status = new { state = server.State.ToString() } });
            case ("POST", "health"): break;
            case ("POST", "ready"): server.Enter(EState.Ready, now); break;
            case ("POST", "shutdown"): server.Enter(EState.Shutdown, now); break;
            case ("PUT", "metadata/annotation"): return HttpAnswer.Empty(Annotate(server, call.Body) ? 200 : 400);
            default: return HttpAnswer.Empty(404);
        }
        return HttpAnswer.Empty(200);
    }

    static bool Annotate(FleetServer server, byte[] body)
    {
        try
        {
            if (JsonSerializer.Deserialize<Annotation>(body) is not { key: { } key, value: { } value }) return false;
            server.Annotations["agones.dev/sdk-" + key] = value;
            if (key == FleetAnnotations.ActiveKey && value.Split(':') is [var round, var port] && round == server.RoundId
                && ushort.TryParse(port, CultureInfo.InvariantCulture, out var number)) server.ActivePort = number;
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    static string? FindFault(FleetServer server, TimeSpan now)
    {
        if (server.Process.HasEnded) return "has ended";
        if (now - server.LastHeard > patience) return "is silent";
        var isAwaited = server.State != EState.Ready && server.ActivePort == null;
        return isAwaited && now - server.StateSince > patience ? "takes too long" : null;
    }

    void Drop(FleetServer server, string fault, TimeSpan now)
    {
        if (server.State != EState.Shutdown) EngineLog.Warning($"Battle server {server.Slot} {fault}, and is replaced.");
        if (server.State == EState.Scheduled) nextStart = now + restartPause;
        server.Process.Kill();
        server.Enter(EState.Shutdown, now);
        servers.Remove(server);
    }

    void Start(TimeSpan now)
    {
        var slot = Enumerable.Range(1, ServiceOptions.MostServers).First(free => !servers.Exists(each => each.Slot == free));
        var key = Secrets.New();
        var port = NextPort();
        try
        {
            servers.Add(new FleetServer(slot, key, port, launcher.Start(slot, url + Route + key, port), now));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or Win32Exception)
        {
            // Those that run go on, and so do their matches.
            EngineLog.Warning($"Battle server {slot} cannot start, and is tried again: {error.Message}");
            nextStart = now + failurePause;
        }
    }

    /// <summary>Each new server gets the next port, so one that somebody else holds is left behind.</summary>
    int NextPort()
    {
        if (firstPort == 0) return 0;
        int port;
        do port = firstPort + portOffset++ % ServiceOptions.ServerPorts;
        while (servers.Exists(each => each.Port == port));
        return port;
    }

    sealed record Annotation(string? key, string? value);
}
