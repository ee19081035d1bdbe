using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;
using Tavrin.Launcher;
using Tavrin.Network;
using Tavrin.Services.Content;
using Tavrin.Services.Lobby;
using Tavrin.Services.Platform;

if (LaunchOptions.Read(args, out var error) is not { } options) return Refuse(error);
if (options.WantsHelp)
{
    Console.WriteLine(LaunchOptions.Help);
    return 0;
}
try
{
    if (options.Data is { } data) Folders.Data = data;
}
catch (Exception refused) when (refused is IOException or UnauthorizedAccessException)
{
    return Refuse($"--data: {refused.Message}");
}

EngineLog.Written += static (level, text, _) => (level == ELogLevel.Info ? Console.Out : Console.Error).WriteLine(text);
// Templates name components that no code has touched yet.
ComponentType.RegisterAll(typeof(NetworkManager).Assembly);
ComponentType.RegisterAll(typeof(GameMain).Assembly);

// Whoever ends the program from outside gets the same orderly end as the player.
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
return options.Role switch
{
    ERole.Client => DesktopHost.Run(options.Window, "Tavrin", _ => StartClient()),
    ERole.Lobby => RunLobby(),
    _ => BattleServer.Run(options),
};

int RunLobby()
{
    var port = options.Port ?? GameConst.SocketPort;
    try
    {
        using var lobby = new LobbyServer(port, new IPEndPoint(IPAddress.Loopback, BattleServer.DefaultPort));
        return DesktopHost.RunHeadless(options.Window, () => Console.WriteLine($"The lobby listens on port {lobby.Port}"));
    }
    catch (SocketException)
    {
        Console.Error.WriteLine($"The lobby cannot listen on port {port}.");
        return 1;
    }
}

void StartClient()
{
    LocalPlatform.Start();
    if (options.Update is { } packs)
    {
        // It serves for as long as the game runs.
        ClientConst.BundleRemoteUrl = new ContentServer(packs).Url;
        Scenes.Load("HotUpdate");
    }
    else
    {
        Scenes.Load("ClientEntrance");
    }
}

static int Refuse(string error)
{
    Console.Error.WriteLine(error);
    return 2;
}

static void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    FrameLoop.Quit();
}
