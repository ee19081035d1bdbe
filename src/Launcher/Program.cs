using System.Net;
using System.Runtime.InteropServices;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;
using Tavrin.Launcher;
using Tavrin.Network;
using Tavrin.Services.Lobby;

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

// Templates name components that no code has touched yet.
ComponentType.RegisterAll(typeof(NetworkManager).Assembly);
ComponentType.RegisterAll(typeof(GameMain).Assembly);

// Whoever ends the program from outside gets the same orderly end as the player.
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
return options.Role switch
{
    ERole.Client => DesktopHost.Run(options.Window, "tavrin", static _ => Scenes.Load("ClientEntrance")),
    ERole.Lobby => RunLobby(),
    _ => BattleServer.Run(options),
};

int RunLobby()
{
    using var lobby = new LobbyServer(options.Port ?? 9800, new IPEndPoint(IPAddress.Loopback, BattleServer.DefaultPort));
    Console.WriteLine($"The lobby listens on port {lobby.Port}");
    Headless.Run(options.Window.QuitAfter);
    return 0;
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
