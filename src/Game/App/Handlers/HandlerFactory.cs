namespace Tavrin.App;

/// <summary>Makes the handler of each hook once, by the name of its class.</summary>
public sealed class HandlerFactory<T>(string handlerNamespace, string handlerAssembly) where T : class
{
    /// <summary>By class; null where there is none.</summary>
    readonly Dictionary<string, T?> _handlers = [];

    /// <summary>The handler of a hook; null when it has none. Of "A.B.HP0" only "HP0" counts.</summary>
    public T? Create(string evtID, string prefix = "", string postfix = "", string handlerStr = "Handler")
    {
        var name = prefix + evtID + postfix;
        name = name[(name.LastIndexOf('.') + 1)..];
        var key = $"{handlerNamespace}.{name}{handlerStr},{handlerAssembly}";
        if (!_handlers.TryGetValue(key, out var handler)) _handlers[key] = handler = ReflectionUtil.Create<T>(key);
        return handler;
    }
}
