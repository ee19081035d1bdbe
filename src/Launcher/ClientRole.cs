using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Services.Content;
using Tavrin.Services.Platform;
using Tavrin.Services.Voice;
using Tavrin.Settings;
using Tavrin.Social;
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
        using var speaker = options.Speaker is { } file ? new WavSpeaker(file) : null;
        AddVoice(options, speaker?.Streams ?? SoundMixer.Streams);
        options.Window.TakesInput = options.Drive == null;
        if (!options.IsHeadless) options.Window.Icon = Assets.LoadBuiltIn<Texture>("Start/logo1");
        if (!options.IsHeadless) Precompiler.Start(typeof(GameMain).Assembly, typeof(Scenes).Assembly, typeof(NetworkServer).Assembly, typeof(Jitter2.World).Assembly);
        if (!options.IsHeadless) return DesktopHost.Run(options.Window, "Tavrin", window => Start(options, window.SaveShot));
        Screen.Resize(options.Window.Width, options.Window.Height);
        return DesktopHost.RunHeadless(options.Window, () => Start(options, shoot: null));
    }

    static void AddVoice(LaunchOptions options, StreamMixer output)
    {
        if (options.MicrophoneSound is { } sound) Microphone.Devices.Add(new Microphone("file", () => new LoopRecording(sound)));
        else if (!options.IsHeadless) Microphone.Devices.Add(OperatingSystem.IsWindows() ? WindowsRecording.Default : AlsaRecording.Default);
        PlatformClasses.Add(IVoice.ClassName, new RelayVoice(FindRelay, output) { WarmsUp = Microphone.Devices.Count > 0 || options.Speaker != null });

        static (string, string) FindRelay() => CharacterDataManager.instance is { } login ? (login.GoServerIp, login.HttpToken) : ("", "");
    }

    static void Start(LaunchOptions options, Action<string>? shoot)
    {
        GameSettings.RestoreWindow();
        ServerHttpManager.ReadOwnPlayer = Services.Lobby.OwnPlayer.Read;
        LocalPlatform.Start();
        if (options.WantsGm) EventCenter.register(Events.ON_GAME_LOAD_OVER, GmTools.Allow);
        if (options.Drive is { } drive) Drive.Start(drive, shoot);
        if (options.Role == ERole.Host) EventCenter.register(Events.ON_GAME_LOAD_OVER, static () => LuaHelper.CallLuaFunc("Main", "train"));
        if (options.Update is { } packs)
        {
            // A folder's server serves for as long as the game runs.
            ClientConst.BundleRemoteUrl = Directory.Exists(packs) ? new ContentServer(packs).Url : packs.TrimEnd('/') + "/";
            Scenes.Load("HotUpdate");
        }
        else
        {
            Scenes.Load("ClientEntrance");
        }
    }
}
