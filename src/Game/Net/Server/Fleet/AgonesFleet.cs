using System.Net.Http.Json;
using System.Text.Json;
using Tavrin.Engine;

namespace Tavrin.Net;

/// <summary>The fleet behind the REST routes of an Agones sidecar; see docs/hosting.md. It polls on a thread of its own.</summary>
/// <param name="address">May end in a secret path, so no log shows it.</param>
public sealed class AgonesFleet(string address) : IFleet, IDisposable
{
    static readonly TimeSpan initPatience = TimeSpan.FromSeconds(30), pollPause = TimeSpan.FromSeconds(0.5);

    readonly HttpClient http = new(new SocketsHttpHandler { UseProxy = false }) { Timeout = TimeSpan.FromSeconds(10) };
    readonly CancellationTokenSource ending = new();
    volatile Round? round;

    /// <summary>The sidecar of a cluster, which names its port in the environment; null elsewhere.</summary>
    public static AgonesFleet? FromEnvironment() =>
        Environment.GetEnvironmentVariable("AGONES_SDK_HTTP_PORT") is { Length: > 0 } port ? new AgonesFleet($"http://localhost:{port}") : null;

    /// <summary>The sidecar may start later than the server.</summary>
    public FleetOutcome Init()
    {
        var start = DateTime.UtcNow;
        while (true)
        {
            var outcome = Send(HttpMethod.Get, "/gameserver", null, out _);
            if (outcome.IsSuccess || FrameLoop.IsQuitting || DateTime.UtcNow - start > initPatience) return outcome;
            Thread.Sleep(pollPause);
        }
    }

    public FleetOutcome ProcessReady(int port, IReadOnlyList<string> logFolders, FleetCallbacks callbacks)
    {
        var outcome = Post("/ready");
        if (outcome.IsSuccess) new Thread(() => Poll(callbacks)) { IsBackground = true, Name = "Fleet" }.Start();
        return outcome;
    }

    public FleetOutcome ActivateGameSession(int port) =>
        Send(HttpMethod.Put, "/metadata/annotation", new { key = FleetAnnotations.ActiveKey, value = $"{round?.Id}:{port}" }, out _);

    public FleetPlayer? AcceptPlayerSession(string playerSessionId) => round?.Players.GetValueOrDefault(FleetAnnotations.Hash(playerSessionId));

    /// <summary>The sidecar keeps no sessions: they all end with the round.</summary>
    public void RemovePlayerSession(string playerSessionId) { }

    public FleetOutcome TerminateGameSession()
    {
        // The id stays, since the annotations outlive the round and must not start it again.
        if (round is { } over) round = over with { Players = [] };
        // A server that is going must not be given another round.
        return FrameLoop.IsQuitting ? default : Post("/ready");
    }

    public FleetOutcome ProcessEnding()
    {
        ending.Cancel();
        return Post("/shutdown");
    }

    public void Dispose() => ending.Cancel();

    void Poll(FleetCallbacks callbacks)
    {
        do
        {
            if (callbacks.IsHealthy()) Post("/health");
            if (!Send(HttpMethod.Get, "/gameserver", null, out var text).IsSuccess || Parse(text) is not { } server) continue;
            if (server.status?.state == "Allocated") TakeRound(server.object_meta?.annotations ?? [], callbacks);
            if (server.status?.state != "Shutdown") continue;
            callbacks.Terminate();
            return;
        }
        while (!ending.Token.WaitHandle.WaitOne(pollPause));
    }

    void TakeRound(Dictionary<string, string> annotations, FleetCallbacks callbacks)
    {
        if (!annotations.TryGetValue(FleetAnnotations.RoundId, out var id) || id == round?.Id) return;
        round = new Round(id, FleetAnnotations.ReadPlayers(annotations.GetValueOrDefault(FleetAnnotations.Players, "")));
        var properties =
            from annotation in annotations
            where annotation.Key.StartsWith(FleetAnnotations.Prefix, StringComparison.Ordinal) && annotation.Key != FleetAnnotations.Players
            select KeyValuePair.Create(annotation.Key[FleetAnnotations.Prefix.Length..], annotation.Value);
        callbacks.StartSession(id, [.. properties]);
    }

    static GameServer? Parse(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<GameServer>(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    FleetOutcome Post(string route) => Send(HttpMethod.Post, route, new { }, out _);

    FleetOutcome Send(HttpMethod method, string route, object? body, out string answer)
    {
        answer = "";
        try
        {
            using var request = new HttpRequestMessage(method, address.TrimEnd('/') + route) { Content = body == null ? null : JsonContent.Create(body) };
            using var response = http.Send(request);
            using var reader = new StreamReader(response.Content.ReadAsStream());
            answer = reader.ReadToEnd();
            return response.IsSuccessStatusCode ? default : new FleetOutcome(response.StatusCode.ToString(), $"{method} {route} was refused.");
        }
        // A time-out that falls into the reading of the answer shows as a disposed object.
        catch (Exception error) when (error is HttpRequestException or IOException or OperationCanceledException or ObjectDisposedException)
        {
            return new FleetOutcome(error.GetType().Name, $"{method} {route}: {error.Message}");
        }
    }

    /// <param name="Players">By hashed session.</param>
    sealed record Round(string Id, Dictionary<string, FleetPlayer> Players);

    sealed record GameServer(Metadata? object_meta, Status? status);

    sealed record Metadata(Dictionary<string, string>? annotations);

    sealed record Status(string? state);
}
