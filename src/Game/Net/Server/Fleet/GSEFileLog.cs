using NLog;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Net;

/// <summary>Writes the server's log into the folder that the fleet collects, for as long as this component lives.</summary>
public sealed class GSEFileLog : Component
{
    /// <summary>Null before <see cref="Setup"/>.</summary>
    public static string? Folder => GlobalDiagnosticsContext.GetObject(FileLog.FolderProperty) as string;

    public void Setup()
    {
        FileLog.Open($"{Environment.CurrentDirectory}/logs/{GSEServerPortFinder.GetFirstAvailablePort()}/", "BattleLog");
        EngineLog.Written += FileLogHandler;
    }

    protected override void OnDestroyed() => EngineLog.Written -= FileLogHandler;

    static void FileLogHandler(ELogLevel type, string message, object? context) => FileLog.Write(type, message);
}
