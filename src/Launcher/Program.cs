using System.Runtime.InteropServices;
using System.Text;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;
using Tavrin.Launcher;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Services.Platform;
using Tavrin.Social;

OpenSsl.Provide();
// Texts are in every language, and the program that started this one reads them so.
Console.OutputEncoding = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false);
if (LaunchOptions.Read(args, out var error) is not { } options) return Refuse(error);
if (options.WantsHelp)
{
    Console.WriteLine(LaunchOptions.Help);
    return 0;
}
try
{
    Folders.OpenData(options.Data);
}
catch (Exception refused) when (refused is IOException or UnauthorizedAccessException)
{
    return Refuse($"The game needs a folder that it can write to. --data names one. {refused.Message}");
}

using var log = new ProgramLog(options);
CrashReports.Start(options.Role.Name());
AppDomain.CurrentDomain.UnhandledException += (_, crash) =>
{
    if (options.HasWindow && !DesktopHost.IsShown) StartNotice.Show($"The game cannot start: {(crash.ExceptionObject as Exception)?.Message}\n\nThe folder {Folders.Data} has a report.");
};
// An owned program is ended by its owner, who notes his own run. On a fleet no file outlives the program.
using var run = options.IsOwned || options.IsOnFleet ? null : CrashReports.BeginRun(log.Last);
if (CrashReports.TakeUntold() is { } report)
{
    EngineLog.Warning($"The last run ended unexpectedly. Its report: {report}");
    BugReportor.LastReport = report;
}
if (Folders.Unwritable is { } closed) EngineLog.Warning($"Nothing will be kept, since {closed} cannot be written.");
FrameLoop.Speed = options.Speed;
if (options.Speed > 1)
{
    FrameLoop.Pace = CommonPace.Join();
    // It is for tests, whose machine may be busy with others.
    WebReqestHelper.TimeoutSeconds *= options.Speed;
}
if (options.Seed is { } seed) Randoms.Seed(seed);
// Templates name components that no code has touched yet.
ComponentType.RegisterAll(typeof(NetworkManager).Assembly);
ComponentType.RegisterAll(typeof(GameMain).Assembly);

// Whoever ends the program from outside gets the same orderly end as the player.
Action quit = options.Role == ERole.Server ? ServerMain.Close : FrameLoop.Quit;
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, options.Role == ERole.Server ? LetBattleEnd : End);
// The terminal closes.
using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);
if (options.IsOwned) new Thread(EndWithOwner) { IsBackground = true }.Start();

return options.Role switch
{
    ERole.Lobby => LobbyRole.Run(options),
    ERole.Server => ServerRole.Run(options),
    _ => ClientRole.Run(options),
};

static int Refuse(string error)
{
    StartNotice.Tell(error);
    return 2;
}

void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    quit();
    // Windows ends a program whose terminal closes as soon as this returns, and after five seconds anyhow.
    if (OperatingSystem.IsWindows() && signal.Signal != PosixSignal.SIGINT) Thread.Sleep(TimeSpan.FromSeconds(5));
}

static void LetBattleEnd(PosixSignalContext signal)
{
    signal.Cancel = true;
    ServerMain.Leave();
}

void EndWithOwner()
{
    Console.OpenStandardInput().CopyTo(Stream.Null);
    quit();
    // Whatever holds up an orderly end, nobody is left who would wait for it.
    Thread.Sleep(TimeSpan.FromSeconds(1.5));
    Environment.Exit(0);
}
