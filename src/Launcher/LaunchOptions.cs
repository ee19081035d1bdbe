using System.Globalization;
using Tavrin.Engine.Desktop;

namespace Tavrin.Launcher;

/// <summary>The command line.</summary>
sealed class LaunchOptions
{
    public const string Help = $"""
        tavrin [client|server|host|lobby] [OPTIONS]

          client                 the game in a window; what you get without a word
          server                 a battle server
          host                   a battle server that plays along
          lobby                  a lobby for this machine

          --data DIR             where settings, saves and logs lie
          --port N               where a server listens; 0 takes a free port and prints it
          --update FOLDER        try an update: the client first brings its packs to the state of this folder
        {DesktopOptions.Help}
          --help                 this text
        """;

    public ERole Role { get; private set; }
    public required DesktopOptions Window { get; init; }
    public string? Data { get; private set; }
    public int? Port { get; private set; }
    public string? Update { get; private set; }
    public bool WantsHelp { get; private set; }

    /// <summary>Null for a wrong argument, with a line that says what is wrong.</summary>
    public static LaunchOptions? Read(IEnumerable<string> args, out string error)
    {
        var arguments = args.ToList();
        if (DesktopOptions.Take(arguments, out error) is not { } window) return null;
        var options = new LaunchOptions { Window = window };
        var first = 0;
        if (arguments.Count > 0 && !arguments[0].StartsWith('-'))
        {
            if (!TryReadRole(arguments[0], out var role))
            {
                error = $"There is no '{arguments[0]}' to start: client, server, host or lobby.";
                return null;
            }
            options.Role = role;
            first = 1;
        }
        for (var i = first; i < arguments.Count; i++)
        {
            error = arguments[i] switch
            {
                "--help" => options.TakeHelp(),
                "--data" => options.TakeData(arguments.ElementAtOrDefault(++i)),
                "--port" => options.TakePort(arguments.ElementAtOrDefault(++i)),
                "--update" => options.TakeUpdate(arguments.ElementAtOrDefault(++i)),
                var other => $"Unknown argument '{other}'. --help lists them.",
            };
            if (error != "") return null;
        }
        if (options.Role != ERole.Client && window.Shots.Count > 0) error = "--shot needs a window, which only the client has.";
        else if (options.Role == ERole.Client && options.Port != null) error = "--port is for a server; the client listens nowhere.";
        return error == "" ? options : null;
    }

    static bool TryReadRole(string name, out ERole role) =>
        Enum.TryParse(name, ignoreCase: true, out role) && name == role.ToString().ToLowerInvariant();

    string TakeHelp()
    {
        WantsHelp = true;
        return "";
    }

    string TakeData(string? value)
    {
        Data = value;
        return string.IsNullOrEmpty(value) ? "--data needs a folder." : "";
    }

    string TakeUpdate(string? value)
    {
        Update = value;
        return Directory.Exists(value) ? "" : "--update needs a folder of packs, such as artifacts/content/AssetBundles.";
    }

    string TakePort(string? value)
    {
        if (!ushort.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out var port)) return $"--port needs a number up to 65535, not '{value}'.";
        Port = port;
        return "";
    }
}
