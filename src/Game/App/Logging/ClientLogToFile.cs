using NLog;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Writes the client's log into files as "NLog.config" in the shipped content says. Off unless somebody sets it up.</summary>
public static class ClientLogToFile
{
    static readonly Logger logger = LogManager.GetLogger("FileLogger");

    public static void Setup()
    {
        EngineLog.Written += FileLogHandler;
        GlobalDiagnosticsContext.Set("ApplicationLogPath", Environment.CurrentDirectory + "/logs/");
        GlobalDiagnosticsContext.Set("LogFileName", "VelkarisClientLog");
        var file = Path.Combine(Folders.Content, "NLog.config");
        if (File.Exists(file)) LogManager.Setup().LoadConfigurationFromFile(file);
        else EngineLog.Warning("The logging package has no configuration file, so there are no log files.");
    }

    static void FileLogHandler(ELogLevel type, string message, object? context) => logger.Log(type switch
    {
        ELogLevel.Error => LogLevel.Error,
        ELogLevel.Warning => LogLevel.Warn,
        _ => LogLevel.Info,
    }, message);
}
