using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>What the handlers of named hooks work with: objects bound for the battle's mode, and arguments that are taken once.</summary>
public static class Context
{
    static readonly Container container = new();
    static readonly Dictionary<string, object?> argsDict = [];
    static readonly List<IHandler> handlers = [];

    static Context() => Statics.OnReset(() =>
    {
        container.Clear();
        argsDict.Clear();
        handlers.Clear();
    });

    public static void Bind<T>(T t) where T : class => container.Bind(t);

    public static void Bind<T, K>() where T : class where K : T, new() => container.Bind<T>(new K());

    public static void UnBind<T>() => container.UnBind<T>();

    /// <summary>Drops every binding.</summary>
    public static void Clear() => container.Clear();

    public static void Injet(object o) => container.Inject(o);

    /// <summary>Gives every handler made so far what is bound now.</summary>
    public static void InjectHandle()
    {
        foreach (var handler in handlers) container.Inject(handler);
    }

    public static void AddHandler(IHandler handler) => handlers.Add(handler);

    /// <summary>Keeps the argument of a hook until its handler takes it.</summary>
    public static void SetArgs(string evet, object? args) => argsDict[evet] = args;

    /// <summary>Takes the argument of a hook; the default when there is none.</summary>
    public static T? GetArgs<T>(string evet) => argsDict.Remove(evet, out var args) ? (T?)args : default;
}
