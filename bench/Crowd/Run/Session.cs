using System.Collections.Concurrent;
using System.Globalization;
using System.Text.Json;
using Tavrin.Tests;

namespace Tavrin.Bench;

/// <summary>A lobby, its battle server with the probe in it, and the clients who play there.</summary>
sealed class Session : IDisposable
{
    const string PortLine = "The lobby listens on port ", ErrorMark = "error: ", FramesMark = "warning: drive: frames a second ";
    const int ClientNiceness = 5, LongestMinutes = 15;

    static readonly TimeSpan lookPause = TimeSpan.FromMilliseconds(200);

    readonly string folder;
    readonly Pace pace;
    readonly string[] options;
    readonly Dictionary<string, string> hook;
    readonly GameProcess lobby;
    readonly List<GameProcess> clients = [];
    readonly List<Sample> samples = [];
    readonly TaskCompletionSource<string> port = new();

    /// <param name="options">For the lobby, its servers and the clients alike.</param>
    public Session(string folder, int humans, Pace pace, params string[] options)
    {
        this.folder = folder;
        this.pace = pace;
        this.options = ["--set", "ServerConfig.enableTestCommands=true", "--set", $"BattleModel.1001.PreBattleTime={DeckClock.EndlessSeconds}", .. options];
        hook = new() { ["DOTNET_STARTUP_HOOKS"] = typeof(StartupHook).Assembly.Location, [StartupHook.SpeedVariable] = $"{pace.Speed}" };
        lobby = new GameProcess(Path.Combine(folder, "lobby"), 0, ["lobby", "--port", "0", "--wait-for", $"{humans}", .. this.options], hook, Hear);
    }

    /// <summary>What any of its processes has logged as an error.</summary>
    public ConcurrentQueue<string> Errors { get; } = [];

    /// <summary>The frame rates that the clients say they have reached.</summary>
    public ConcurrentQueue<double> ClientFrames { get; } = [];

    public IReadOnlyList<Sample> Samples => samples;

    public bool HaveClientsEnded => clients.TrueForAll(static client => client.HasEnded);

    /// <param name="script">A drive in tests/Drives/crowd.</param>
    public void AddClient(string script)
    {
        if (!port.Task.Wait(TimeSpan.FromMinutes(1))) throw new TimeoutException($"The lobby has not started: {string.Join('\n', Errors)}");
        var environment = new Dictionary<string, string>(hook)
        {
            ["DRIVE_FRAMES"] = $"{pace.Frames}",
            ["DRIVE_PATIENCE"] = $"{LongestMinutes * 60}",
            // Fifty that each compile their code three times over would need the machine for minutes.
            ["DOTNET_TieredCompilation"] = "0",
            ["DOTNET_GCgen0size"] = "0x800000",
        };
        var number = $"{clients.Count + 1}";
        var drive = Path.Combine(Repository.Root, "tests/Drives/crowd", script);
        string[] arguments = ["--headless", "--join", $"127.0.0.1:{port.Task.Result}", "--seed", number, "--drive", drive, .. options];
        clients.Add(new GameProcess(Path.Combine(folder, number), ClientNiceness, arguments, environment, Hear));
    }

    /// <summary>Leaves a note that the drives wait for.</summary>
    public void Tell(string note) => File.WriteAllText(Path.Combine(folder, note + ".note"), "");

    /// <summary>Reads the server's samples meanwhile.</summary>
    public void WaitFor(string what, Func<bool> isSo, double minutes = LongestMinutes)
    {
        var deadline = DateTime.UtcNow.AddMinutes(minutes);
        for (ReadSamples(); !isSo(); ReadSamples())
        {
            var hasFailed = Errors.Any(static error => error.StartsWith("The drive", StringComparison.Ordinal));
            if (hasFailed || lobby.HasEnded || DateTime.UtcNow > deadline) throw new TimeoutException($"Waited in vain for {what}; the logs lie in {folder}.\n{string.Join('\n', Errors.Distinct())}");
            Thread.Sleep(lookPause);
        }
    }

    public void Dispose()
    {
        foreach (var client in clients) client.End();
        foreach (var client in clients) client.Dispose();
        lobby.Dispose();
    }

    void ReadSamples()
    {
        var file = Path.Combine(folder, "lobby/server1", ServerProbe.FileName);
        if (!File.Exists(file)) return;
        // What follows the last line break may still be written.
        var lines = File.ReadAllText(file).Split('\n')[samples.Count..^1];
        samples.AddRange(lines.Select(static line => JsonSerializer.Deserialize<Sample>(line)!));
    }

    void Hear(string line)
    {
        if (After(PortLine) is { } number) port.TrySetResult(number);
        if (After(ErrorMark) is { } error) Errors.Enqueue(error.Replace('\u001e', '\n'));
        if (After(FramesMark) is { } frames) ClientFrames.Enqueue(double.Parse(frames, CultureInfo.InvariantCulture));

        string? After(string mark) => line.StartsWith(mark, StringComparison.Ordinal) ? line[mark.Length..] : null;
    }
}
