/*
 * Copies the launch options into the server's static settings, then runs the headless loop and
 * returns its exit code.
 */
using System.Net;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Launcher;

/// <summary>The dedicated battle server.</summary>
static class ServerRole
{
    const int TicksPerSecond = 50;

    /// <summary>Returns the exit code.</summary>
    public static int Run(LaunchOptions options)
    {
        Time.FrameCap = TicksPerSecond;
        ServerMain.GraceSeconds = options.Grace;
        if (options.Port is { } port) GSEServerPortFinder.Port = port;
        if (options.IsOpen) NetworkServer.ListenAddress = IPAddress.Any;
        // An address among the options goes before the environment.
        using var fleet = options.Fleet is { } url ? new AgonesFleet(url) : AgonesFleet.FromEnvironment();
        GSEServer.Fleet = fleet;

        var announced = 0;
        FrameLoop.Send.Add(() =>
        {
            // Prints only when the port changes: 0 to 7000 is told once, and a return to 0 is
            // silent but lets 7000 be told again.
            if (NetworkServer.Port == announced) return;
            announced = NetworkServer.Port;
            if (announced != 0) Console.WriteLine($"The server listens on port {announced}");
        });
        return DesktopHost.RunHeadless(options.Window, static () => _ = ServerMain.instance);
    }
}
