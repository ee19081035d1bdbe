using System.Globalization;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;
using Tavrin.Net;
using Tavrin.Services;
using Tavrin.Services.Fleet;

namespace Tavrin.Launcher;

/// <summary>The command line.</summary>
sealed class LaunchOptions
{
    public static string Help => $"""
        {ProgramName} [client|host|lobby|server] [OPTIONS]
          client                 the game in a window, with a lobby of its own; what you get without a word
          host                   the same, straight onto the shooting range
          lobby                  lobby, backend and battle servers, for others to join
          server                 one battle server
          --open                 lobby, server: let in other machines; only for a network that you trust
          --join HOST[:PORT]     client: play in that lobby
          --port N               lobby: N, HTTP on N+1, battles on N+2 to N+{ServiceOptions.ServerPorts + 1}; server: N; 0 takes free ones
          --wait-for N           lobby: make no match with fewer humans
          --fleet URL            server: take sessions from this fleet
          --grace SECONDS        server: how long a battle may go on after SIGTERM; {UsualGrace}
          --owned                end when the standard input closes
          --data DIR             where settings, saves and logs lie
          --update FOLDER|URL    client: first bring the packs to the state of this folder or https address
        For tests and for trying things out:
          --gm                   show the debug buttons and texts; the servers that it starts obey GM commands
          --headless             client: no window and no sound
          --drive FILE.lua       client: let this script play; its failure gives exit code 1
          --microphone FILE.wav  client: say this, again and again, while the microphone is on
          --speaker FILE.wav     client: write the others' voices there
          --speed N              run N times as fast
          --seed N               make chance repeat itself
          --set TABLE.ROW.COLUMN=VALUE, --set ServerConfig.KEY=VALUE
                                 change a cell of a table, or a setting of the server; can be repeated
        {DesktopOptions.Help}
          -h, --help             this text
        """;

    /// <summary>What a player has started. In a package, that is not this program's own file.</summary>
    public static string ProgramName => Path.GetFileNameWithoutExtension(Environment.ProcessPath)!;

    const int UsualGrace = 25;

    const ERole Playing = ERole.Client | ERole.Host, Listening = ERole.Lobby | ERole.Server, Any = Playing | Listening;

    static readonly Option[] known =
    [
        new("--help", Any, null, static (o, _) => o.WantsHelp = true),
        new("-h", Any, null, static (o, _) => o.WantsHelp = true),
        new("--owned", Any, null, static (o, _) => o.IsOwned = true),
        new("--headless", Playing, null, static (o, _) => o.IsHeadless = true),
        new("--gm", Any, null, static (o, _) => o.WantsGm = ConfigOverrides.Add("ServerConfig.enableGM=true"), IsInherited: true),
        new("--open", Listening, null, static (o, _) => o.IsOpen = true, IsInherited: true),
        new("--data", Any, "a folder", static (o, text) => (o.Data = text) != ""),
        new("--update", Playing, "a folder of packs or an https address", static (o, text) => Directory.Exists(o.Update = text) || IsHttps(text)),
        new("--drive", Playing, "a script", static (o, text) => File.Exists(o.Drive = text)),
        new("--microphone", Playing, "a WAV file of 48 kHz, mono, 16 bits", static (o, text) => (o.MicrophoneSound = ReadSound(text)) is [_, ..]),
        new("--speaker", Playing, "a file in a folder that is there", static (o, text) => IsPlaceForFile(o.Speaker = text)),
        new("--join", Playing, "HOST or HOST:PORT", static (o, text) => (o.Join = ReadAddress(text)) != null),
        new("--fleet", ERole.Server, "an address such as http://localhost:9358", static (o, text) => Uri.TryCreate(o.Fleet = text, UriKind.Absolute, out var url) && url.Scheme == "http"),
        new("--port", Listening, "a number up to 65535", static (o, text) => (o.Port = ReadNumber(text, most: ushort.MaxValue)) != null),
        new("--grace", ERole.Server, "a number of seconds", static (o, text) => (o.Grace = ReadNumber(text) ?? -1) >= 0),
        new("--wait-for", ERole.Lobby, "a number of players", static (o, text) => (o.WaitFor = ReadNumber(text) ?? 0) > 0),
        new("--speed", Any, "a whole number from 1 to 100", static (o, text) => (o.Speed = ReadNumber(text, most: 100) ?? 0) > 0, IsInherited: true),
        new("--seed", Any, "a whole number", static (o, text) => (o.Seed = ReadNumber(text)) != null, IsInherited: true),
        new("--set", Any, "TABLE.ROW.COLUMN=VALUE or ServerConfig.KEY=VALUE", static (_, text) => ConfigOverrides.Add(text), IsInherited: true),
    ];

    public ERole Role { get; private set; } = ERole.Client;
    public required DesktopOptions Window { get; init; }
    public bool WantsHelp { get; private set; }
    public bool IsOwned { get; private set; }
    public bool IsHeadless { get; private set; }
    public bool HasWindow => Playing.HasFlag(Role) && !IsHeadless;
    public bool IsOpen { get; private set; }
    public bool WantsGm { get; private set; }
    public string? Data { get; private set; }
    /// <summary>A folder or an https address.</summary>
    public string? Update { get; private set; }
    public string? Drive { get; private set; }
    public short[]? MicrophoneSound { get; private set; }
    public string? Speaker { get; private set; }
    public string? Fleet { get; private set; }
    /// <summary>A real one names its sidecar in the environment.</summary>
    public bool IsOnFleet => Role == ERole.Server && (Fleet != null || AgonesFleet.IsInEnvironment);
    public (string Host, int Port)? Join { get; private set; }
    public int? Port { get; private set; }
    public int Grace { get; private set; } = UsualGrace;
    public int WaitFor { get; private set; } = 1;
    public int Speed { get; private set; } = 1;
    public int? Seed { get; private set; }
    /// <summary>The arguments that go on to the processes which this one starts.</summary>
    public List<string> Inherited { get; } = [];

    /// <summary>Null for a wrong argument, with a line that says what is wrong.</summary>
    public static LaunchOptions? Read(IEnumerable<string> args, out string error)
    {
        var arguments = args.ToList();
        // First, so that the command line holds over them.
        arguments.InsertRange(0, OptionsOfDrive(arguments));
        if (DesktopOptions.Take(arguments, out error) is not { } window) return null;
        var options = new LaunchOptions { Window = window };
        error = options.Take(new Queue<string>(arguments));
        if (options.Role == ERole.Server) options.Fleet ??= Environment.GetEnvironmentVariable(ServerLauncher.FleetVariable);
        return error == "" ? options : null;
    }

    /// <summary>What a drive's first line adds to the command line.</summary>
    static string[] OptionsOfDrive(List<string> arguments)
    {
        const string mark = "-- options:";
        var file = arguments.SkipWhile(static word => word != "--drive").ElementAtOrDefault(1);
        var first = File.Exists(file) ? File.ReadLines(file).FirstOrDefault("") : "";
        return first.StartsWith(mark, StringComparison.Ordinal) ? first[mark.Length..].Split(' ', StringSplitOptions.RemoveEmptyEntries) : [];
    }

    static int? ReadNumber(string text, int most = int.MaxValue) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number <= most ? number : null;

    /// <summary>Packs hold scripts, so nobody on the way may change them.</summary>
    static bool IsHttps(string text) => Uri.TryCreate(text, UriKind.Absolute, out var url) && url.Scheme == Uri.UriSchemeHttps;

    static short[]? ReadSound(string file) => File.Exists(file) ? WavFile.Read(File.ReadAllBytes(file)) : null;

    static bool IsPlaceForFile(string path) => path != "" && !Directory.Exists(path) && Directory.Exists(Path.GetDirectoryName(Path.GetFullPath(path)));

    static (string, int)? ReadAddress(string text) =>
        Uri.TryCreate("tavrin://" + text, UriKind.Absolute, out var url) && url is { Host: not "", UserInfo: "", PathAndQuery: "" or "/", Port: not 0 }
            ? (url.DnsSafeHost, url.IsDefaultPort ? GameConst.SocketPort : url.Port) : null;

    string Take(Queue<string> arguments)
    {
        var given = new List<Option>();
        while (arguments.TryDequeue(out var word))
        {
            if (!word.StartsWith('-'))
            {
                Role = Enum.GetValues<ERole>().FirstOrDefault(role => role.Name() == word);
                if (Role == 0) return $"There is no '{word}' to start: client, host, lobby or server.";
                continue;
            }
            if (known.FirstOrDefault(each => each.Name == word) is not { } option) return $"Unknown argument '{word}'. --help lists them.";
            var value = "";
            if (option.Needs != null && !arguments.TryDequeue(out value)) return $"{word} needs {option.Needs}.";
            if (!option.Take(this, value)) return $"{word} needs {option.Needs}, not '{value}'.";
            if (option.IsInherited) Inherited.AddRange(option.Needs == null ? [word] : [word, value]);
            given.Add(option);
        }
        if (given.Find(option => !option.Roles.HasFlag(Role)) is { } stray) return $"{stray.Name} is not for a {Role.Name()}. --help says whom it is for.";
        return Window.Shots.Count > 0 && !HasWindow ? "--shot needs a window, which only the client has." : "";
    }

    /// <param name="Needs">What its value is; null for one that takes none.</param>
    /// <param name="Take">False for a wrong value.</param>
    sealed record Option(string Name, ERole Roles, string? Needs, Func<LaunchOptions, string, bool> Take, bool IsInherited = false);
}
