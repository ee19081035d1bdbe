using System.Collections.Concurrent;
using System.Diagnostics;
using System.Reflection;
using System.Text;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>
/// The game's log. Each line begins with the file and method that wrote it. Any thread may write; lines never mix.
/// </summary>
public static class Log
{
    /// <summary>The file and name of each method that has written. Finding a file takes the program's debug information, and long.</summary>
    static readonly ConcurrentDictionary<MethodBase, string> callers = [];

    [ThreadStatic] static StringBuilder? _sb;

    static Log() => Statics.OnReset(() => setLogSwitcher(true, true, true));

    public static bool isOpenLog { get; private set; } = true;
    public static bool isOpenError { get; private set; } = true;
    public static bool isOpenWarring { get; private set; } = true;

    public static void setLogSwitcher(bool isOpenLog, bool isOpenError, bool isOpenWaring)
    {
        Log.isOpenLog = isOpenLog;
        Log.isOpenError = isOpenError;
        isOpenWarring = isOpenWaring;
    }

    public static void log(string? logInfo, Component? obj)
    {
        if (isOpenLog && logInfo != null) Write(ELogLevel.Info, logInfo, obj);
    }

    public static void logWarning(string? logInfo, Component? obj)
    {
        if (isOpenWarring && logInfo != null) Write(ELogLevel.Warning, logInfo, obj);
    }

    public static void logError(string? logInfo, Component? obj)
    {
        if (isOpenError && logInfo != null) Write(ELogLevel.Error, logInfo, obj);
    }

    /// <summary>Writes the items with two blanks between them.</summary>
    public static void log(params object?[]? logInfo)
    {
        if (isOpenLog && logInfo != null) Write(ELogLevel.Info, Join(logInfo), null);
    }

    /// <inheritdoc cref="log(object?[])"/>
    public static void logWarning(params object?[]? logInfo)
    {
        if (isOpenWarring && logInfo != null) Write(ELogLevel.Warning, Join(logInfo), null);
    }

    /// <inheritdoc cref="log(object?[])"/>
    public static void logError(params object?[]? logInfo)
    {
        if (isOpenError && logInfo != null) Write(ELogLevel.Error, Join(logInfo), null);
    }

    /// <summary>A line of the scripts, behind the name of their file.</summary>
    public static void logLua(ELogLevel logType, string? fileName, string? logInfo)
    {
        if (fileName == null) return;
        var isOpen = logType switch
        {
            ELogLevel.Error => isOpenError,
            ELogLevel.Warning => isOpenWarring,
            _ => isOpenLog,
        };
        if (isOpen) WriteRaw(logType, fileName + logInfo, null);
    }

    /// <summary>Writes the source file of a trace's first frame.</summary>
    public static void getException(StackTrace? st)
    {
        if (st != null) logError("文件名", st.GetFrame(0)?.GetFileName());
    }

    static string Join(object?[] items) =>
        string.Join("  ", items.Select(static item => item as string ?? Convert.ToString(item, System.Globalization.CultureInfo.InvariantCulture)));

    static void Write(ELogLevel level, string text, object? context)
    {
        var line = _sb ??= new StringBuilder();
        line.Clear();
        AppendCaller(line);
        line.Append(text);
        WriteRaw(level, line.ToString(), context);
    }

    static void AppendCaller(StringBuilder line)
    {
        // The first frame outside this class: inlining may have removed any of those between.
        var trace = new StackTrace();
        for (var i = 0; i < trace.FrameCount; i++)
        {
            if (trace.GetFrame(i)!.GetMethod() is not { } method) return;
            if (method.DeclaringType == typeof(Log)) continue;
            if (!callers.TryGetValue(method, out var caller)) callers[method] = caller = Describe(method);
            line.Append(caller);
            return;
        }
    }

    /// <summary>Empty without debug information. The method is on the stack.</summary>
    static string Describe(MethodBase method)
    {
        var frame = new StackTrace(fNeedFileInfo: true).GetFrames().FirstOrDefault(frame => frame.GetMethod() == method);
        return frame?.GetFileName() is { } file ? $"{FileName(file)}:{method.Name}" : "";
    }

    /// <summary>The part after the last separator, whichever platform compiled it.</summary>
    static ReadOnlySpan<char> FileName(string path) => path.AsSpan(path.LastIndexOfAny(['/', '\\']) + 1);

    static void WriteRaw(ELogLevel level, string text, object? context)
    {
        switch (level)
        {
            case ELogLevel.Error: EngineLog.Error(text, context); break;
            case ELogLevel.Warning: EngineLog.Warning(text, context); break;
            default: EngineLog.Info(text, context); break;
        }
    }
}
