using System.Net;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;
using Tavrin.Services;
using Tavrin.Services.Fleet;

namespace Tavrin.Launcher;

/// <summary>All that stands outside the game: lobby, backend, and a fleet of battle servers.</summary>
static class LobbyRole
{
    public const string PortLine = "The lobby listens on port ";

    const string PortHint = " Another program has it, perhaps another lobby. --port takes other ones.";

    /// <summary>What opens the game here: in a package, which has the content beside the program, the program itself.</summary>
    static string Command =>
        !Directory.Exists(Path.Combine(AppContext.BaseDirectory, "content")) ? "./play" : Path.Combine(".", LaunchOptions.ProgramName);

    /// <summary>Returns the exit code.</summary>
    public static int Run(LaunchOptions options)
    {
        // The services work on threads of their own.
        Time.FrameCap = 5;
        var serviceOptions = new ServiceOptions(new ServerLauncher(Folders.Data, options.Inherited))
        {
            Port = options.Port ?? GameConst.SocketPort,
            IsOpen = options.IsOpen,
            LeastHumans = options.WaitFor,
        };
        try
        {
            using var services = new OutsideServices(serviceOptions);
            return DesktopHost.RunHeadless(options.Window, () => Announce(services.Port, options));
        }
        catch (IOException refused)
        {
            Console.Error.WriteLine(refused.Message + PortHint);
            return 1;
        }
    }

    static void Announce(int port, LaunchOptions options)
    {
        Console.WriteLine(PortLine + port);
        if (options.IsOpen)
        {
            Console.WriteLine("It is open to your network. Nothing is encrypted, so use it only where you trust everybody.");
            if (options.Port != 0) Console.WriteLine($"A firewall has to let through TCP {port} and {port + 1}, and UDP {port + 2} to {port + 1 + ServiceOptions.ServerPorts}.");
            Console.WriteLine("Your friends type:");
            foreach (var address in OwnAddresses.ForOthers()) TellWayTo(address, port);
        }
        Console.WriteLine("To play on this machine:");
        TellWayTo(IPAddress.Loopback, port);
    }

    static void TellWayTo(IPAddress address, int port) =>
        Console.WriteLine($"  {Command} --join {address}{(port == GameConst.SocketPort ? "" : $":{port}")}");
}
