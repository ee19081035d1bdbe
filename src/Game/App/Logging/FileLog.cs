/*
 * Passes log lines to NLog through one named logger. Open publishes the folder and file name,
 * tests the folder, then loads the configuration; an unwritable folder or a missing configuration
 * file ends in a warning through EngineLog.
 */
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
        // Both values are set before the configuration loads, so that its layouts can read them
        // from the global context.
        GlobalDiagnosticsContext.Set(FolderProperty, folder);
        GlobalDiagnosticsContext.Set("LogFileName", name);
        var file = Path.Combine(Folders.Content, "NLog.config");
        if (FindFault(folder) is { } fault) EngineLog.Warning($"There is no log file in {folder}: {fault}");
        else if (File.Exists(file)) LogManager.Setup().LoadConfigurationFromFile(file);
        else EngineLog.Warning("The logging package has no configuration file, so there are no log files.");
    }

    /// <summary>The logging package says nothing of a folder that it cannot write to.</summary>
    static string? FindFault(string folder)
    {
        try
        {
            // An existing folder is left as it is; the trial file then proves that writing works,
            // and vanishes when the stream is disposed.
            Directory.CreateDirectory(folder);
            using var trial = new FileStream(Path.Combine(folder, ".trial"), FileMode.Create, FileAccess.Write, FileShare.ReadWrite, 1, FileOptions.DeleteOnClose);
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return error.Message;
        }
    }

    public static void WriteDebug(string message) => logger.Debug(message);

    /// <summary>
    /// Levels other than error and warning go out as Info.
    /// </summary>
    public static void Write(ELogLevel level, string message) => logger.Log(level switch
    {
        ELogLevel.Error => LogLevel.Error,
        ELogLevel.Warning => LogLevel.Warn,
        _ => LogLevel.Info,
    }, message);
}
