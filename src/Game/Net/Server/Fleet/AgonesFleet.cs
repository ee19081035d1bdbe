using System.Diagnostics;
using Tavrin.Engine;

namespace Tavrin.Net;

/// <summary>
/// The fleet behind an Agones sidecar; see docs/hosting.md. A thread of its own looks twice a second at what the fleet
/// has in mind with this server, and says again what the sidecar has not taken in.
/// </summary>
/// <param name="address">May end in a secret path, so no log shows it.</param>
public sealed class AgonesFleet(string address) : IFleet, IDisposable
{
    static readonly TimeSpan startPatience = TimeSpan.FromSeconds(30), lookPause = TimeSpan.FromSeconds(0.5);

    readonly Sidecar sidecar = new(address);
    readonly CancellationTokenSource ending = new();
    /// <summary>Held over all fields below, and never over a call to the sidecar.</summary>
    readonly Lock gate = new();
    /// <summary>Null while none runs.</summary>
    Round? round;
    /// <summary>Annotations outlive a round, and must not start it again.</summary>
    string lastRoundId = "";
    /// <summary>What the sidecar has yet to be told about the running round.</summary>
    string? activation;
    /// <summary>When the sidecar last answered a "ready"; the end of time while it is being asked.</summary>
    long readyAnsweredAt;
    bool isLeaving, isSilent, isStuck;

    public static bool IsInEnvironment => !string.IsNullOrEmpty(PortInEnvironment);

    static string? PortInEnvironment => Environment.GetEnvironmentVariable("AGONES_SDK_HTTP_PORT");

    /// <summary>The sidecar of a cluster, which names its port in the environment; null elsewhere.</summary>
    public static AgonesFleet? FromEnvironment() => IsInEnvironment ? new AgonesFleet($"http://127.0.0.1:{PortInEnvironment}") : null;

    /// <summary>A granted "ready" takes a moment to show. Asked for again in that moment, it would undo the next allocation.</summary>
    internal TimeSpan ReadyPause { get; init; } = TimeSpan.FromSeconds(3);

    bool IsLeaving => isLeaving || FrameLoop.IsQuitting;

    /// <summary>The sidecar may start later than the server.</summary>
    public FleetOutcome Init() => Insist(() => sidecar.Look(out _, out _));

    public FleetOutcome ProcessReady(int port, IReadOnlyList<string> logFolders, FleetCallbacks callbacks)
    {
        var outcome = Insist(AskForReady);
        if (outcome.IsSuccess) new Thread(() => Watch(callbacks)) { IsBackground = true, Name = "Fleet" }.Start();
        return outcome;
    }

    public FleetOutcome ActivateGameSession(int port)
    {
        lock (gate) activation = $"{round?.Id}:{port}";
        return TellActivation();
    }

    public FleetPlayer? AcceptPlayerSession(string playerSessionId)
    {
        lock (gate) return round == null ? null : SessionChain.Find(round.Players, playerSessionId);
    }

    /// <summary>The sidecar keeps no sessions: they all end with the round.</summary>
    public void RemovePlayerSession(string playerSessionId) { }

    public FleetOutcome TerminateGameSession()
    {
        lock (gate)
        {
            round = null;
            activation = null;
        }
        return IsLeaving ? default : AskForReady();
    }

    public void Leave() => isLeaving = true;

    public FleetOutcome ProcessEnding()
    {
        ending.Cancel();
        return sidecar.Post("/shutdown");
    }

    public void Dispose() => ending.Cancel();

    FleetOutcome Insist(Func<FleetOutcome> call)
    {
        var start = Stopwatch.GetTimestamp();
        while (true)
        {
            var outcome = call();
            if (outcome.IsSuccess || IsLeaving || Stopwatch.GetElapsedTime(start) > startPatience) return outcome;
            Thread.Sleep(lookPause);
        }
    }

    FleetOutcome AskForReady()
    {
        lock (gate) readyAnsweredAt = long.MaxValue;
        var outcome = sidecar.Post("/ready");
        lock (gate) readyAnsweredAt = Stopwatch.GetTimestamp();
        return outcome;
    }

    void Watch(FleetCallbacks callbacks)
    {
        var wasTerminated = false;
        do
        {
            if (callbacks.IsHealthy()) sidecar.Post("/health");
            var lookedAt = Stopwatch.GetTimestamp();
            var outcome = sidecar.Look(out var state, out var annotations);
            NoteSilence(outcome);
            if (activation != null && TellActivation().IsSuccess) EngineLog.Info("The fleet knows now that players may come.");
            if (state == "Allocated") Obey(annotations, lookedAt, callbacks);
            else isStuck = false;
            if (state != "Shutdown" || wasTerminated) continue;
            wasTerminated = true;
            callbacks.Terminate();
        }
        while (!ending.Token.WaitHandle.WaitOne(lookPause));
    }

    void NoteSilence(FleetOutcome outcome)
    {
        if (isSilent == !outcome.IsSuccess) return;
        isSilent = !outcome.IsSuccess;
        if (isSilent) EngineLog.Warning($"The fleet's sidecar does not answer, and is asked again: {outcome.ErrorMessage}");
        else EngineLog.Info("The fleet's sidecar answers again.");
    }

    FleetOutcome TellActivation()
    {
        if (activation is not { } told) return default;
        var outcome = sidecar.Annotate(FleetAnnotations.ActiveKey, told);
        lock (gate)
            if (outcome.IsSuccess && activation == told) activation = null;
        return outcome;
    }

    /// <summary>Allocated: there is a round to begin, or it runs already. With neither, the server would stand idle for ever.</summary>
    void Obey(Dictionary<string, string> annotations, long lookedAt, FleetCallbacks callbacks)
    {
        var id = annotations.GetValueOrDefault(FleetAnnotations.RoundId, "");
        var isNew = id != "" && id != lastRoundId;
        if (IsLeaving) return;
        lock (gate)
        {
            if (isNew)
            {
                lastRoundId = id;
                isStuck = false;
            }
            if (round != null)
            {
                if (isNew) EngineLog.Warning($"The fleet has allocated this server again, for round {id}, while round {round.Id} runs. That changes nothing.");
                return;
            }
            if (isNew) round = new Round(id, FleetAnnotations.ReadPlayers(annotations.GetValueOrDefault(FleetAnnotations.Players, "")));
            else if (Stopwatch.GetElapsedTime(readyAnsweredAt, lookedAt) < ReadyPause) return;
        }
        if (isNew) Start(id, annotations, callbacks);
        else GetUnstuck(id);
    }

    void GetUnstuck(string id)
    {
        if (!isStuck) EngineLog.Warning($"The fleet has this server allocated, but no round runs: {FleetAnnotations.RoundId} is {(id == "" ? "missing" : "that of the last round")}. The server asks to be ready again.");
        isStuck = true;
        AskForReady();
    }

    static void Start(string id, Dictionary<string, string> annotations, FleetCallbacks callbacks)
    {
        var properties =
            from annotation in annotations
            where annotation.Key.StartsWith(FleetAnnotations.Prefix, StringComparison.Ordinal) && annotation.Key != FleetAnnotations.Players
            select KeyValuePair.Create(annotation.Key[FleetAnnotations.Prefix.Length..], annotation.Value);
        callbacks.StartSession(id, [.. properties]);
    }

    /// <param name="Players">By hashed session.</param>
    sealed record Round(string Id, Dictionary<string, FleetPlayer> Players);
}
