using NLog;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Log files, written as "NLog.config" in the shipped content says.</summary>
public static class FileLog
{
    public const string FolderProperty = "ApplicationLogPath";

    static readonly Logger logger = LogManager.GetLogger("FileLogger");

    public static void Open(string folder, string name)
    {
        GlobalDiagnosticsContext.Set(FolderProperty, folder);
        GlobalDiagnosticsContext.Set("LogFileName", name);
        var file = Path.Combine(Folders.Content, "NLog.config");
        if (File.Exists(file)) LogManager.Setup().LoadConfigurationFromFile(file);
        else EngineLog.Warning("The logging package has no configuration file, so there are no log files.");
    }

    public static void WriteDebug(string message) => logger.Debug(message);

    public static void Write(ELogLevel level, string message) => logger.Log(level switch
    {
        ELogLevel.Error => LogLevel.Error,
        ELogLevel.Warning => LogLevel.Warn,
        _ => LogLevel.Info,
    }, message);
}
