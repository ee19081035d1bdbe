using Tavrin.Engine;
using Tavrin.Engine.Desktop;
using Tavrin.Network;

namespace Tavrin.Launcher;

/// <summary>The battle server, with or without a player of its own.</summary>
static class BattleServer
{
    public const int DefaultPort = 7777;

    /// <summary>Returns the exit code.</summary>
    public static int Run(LaunchOptions options)
    {
        Time.FrameCap = 50;
        var manager = new SceneObject(nameof(NetworkManager)).Add<NetworkManager>();
        manager.Port = options.Port ?? DefaultPort;
        if (!(options.Role == ERole.Host ? manager.StartHost() : manager.StartServer()))
        {
            Console.Error.WriteLine($"The server cannot listen on port {manager.Port}.");
            return 1;
        }
        return DesktopHost.RunHeadless(options.Window, static () => Console.WriteLine($"The server listens on port {NetworkServer.Port}"));
    }
}
