using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;
using Tavrin.Network;
using Tavrin.Services.Content;
using Tavrin.Services.Platform;
using Tavrin.Tools;

namespace Tavrin.Launcher;

/// <summary>The game, for a player or for a drive.</summary>
static class ClientRole
{
    /// <summary>Returns the exit code.</summary>
    public static int Run(LaunchOptions options)
    {
        using var services = options.Join == null ? new OwnServices(options.Inherited) : null;
        if (options.Join is var (host, port)) Lobby.LobbyAccess.Set(host, port);
        options.Window.TakesInput = options.Drive == null;
        if (!options.IsHeadless) options.Window.Icon = Assets.LoadBuiltIn<Texture>("Start/logo1");
        if (!options.IsHeadless) Precompiler.Start(typeof(GameMain).Assembly, typeof(Scenes).Assembly, typeof(NetworkServer).Assembly);
        if (!options.IsHeadless) return DesktopHost.Run(options.Window, "Tavrin", window => Start(options, window.Shoot));
        Screen.Resize(options.Window.Width, options.Window.Height);
        return DesktopHost.RunHeadless(options.Window, () => Start(options, shoot: null));
    }

    static void Start(LaunchOptions options, Action<string>? shoot)
    {
        LocalPlatform.Start();
        if (options.Drive is { } drive) Drive.Start(drive, shoot);
        if (options.Role == ERole.Host) EventCenter.register(Events.ON_GAME_LOAD_OVER, static () => LuaHelper.CallLuaFunc("Main", "train"));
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
}
