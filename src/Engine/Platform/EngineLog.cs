namespace Tavrin.Engine;

/// <summary>Where the engine reports. Any thread may write; listeners are called on the writer's thread.</summary>
public static class EngineLog
{
    /// <summary>Level, text and the object that it concerns, if any.</summary>
    public static event Action<ELogLevel, string, object?>? Written;

    static EngineLog() => Statics.OnReset(() => Written = null);

    public static void Info(string text, object? context = null) => Write(ELogLevel.Info, text, context);

    public static void Warning(string text, object? context = null) => Write(ELogLevel.Warning, text, context);

    public static void Error(string text, object? context = null) => Write(ELogLevel.Error, text, context);

    public static void Error(Exception error, object? context = null) => Write(ELogLevel.Error, error.ToString(), context);

    static void Write(ELogLevel level, string text, object? context)
    {
        if (context is SceneObject or Component) text = $"{text}\n  at {context}";
        if (Written is { } listeners) listeners(level, text, context);
        else (level == ELogLevel.Info ? Console.Out : Console.Error).WriteLine(text);
    }
}
