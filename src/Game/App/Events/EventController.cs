using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>
/// Listeners by event name, called in the order in which they registered. All listeners of a name take the same
/// argument types, exactly.
/// </summary>
public sealed class EventController
{
    readonly Dictionary<string, Delegate[]> _theRouter = [];
    readonly List<string> _PermanentEvents = [];

    public IReadOnlyDictionary<string, Delegate[]> theRouter => _theRouter;

    public bool contains(string eventType) => _theRouter.ContainsKey(eventType);

    /// <summary>Keeps the listeners of a name through <see cref="cleanUp"/>.</summary>
    public void markAsPermanent(string eventType) => _PermanentEvents.Add(eventType);

    internal void Clear()
    {
        _theRouter.Clear();
        _PermanentEvents.Clear();
    }

    /// <summary>Drops every name that is not marked permanent.</summary>
    public void cleanUp()
    {
        foreach (var name in _theRouter.Keys)
            if (!_PermanentEvents.Contains(name)) _theRouter.Remove(name);
    }

    /// <summary>Adds a listener. One of other argument types than those already there is an error.</summary>
    public void addEventListener(string eventType, Delegate handler)
    {
        if (!_theRouter.TryGetValue(eventType, out var listeners))
        {
            _theRouter[eventType] = [handler];
            return;
        }
        if (listeners[0].GetType() != handler.GetType())
            throw new ArgumentException($"Try to add not correct event {eventType} ，Current type is{listeners[0].GetType().Name}, adding type is {handler.GetType().Name} ");
        if (Array.IndexOf(listeners, handler) >= 0)
        {
            EngineLog.Warning($"重复注册事件监听，事件类型{eventType}，注册的事件{handler.GetType().Name}");
            return;
        }
        // A new array each time: a running fire goes on with the one it began with.
        _theRouter[eventType] = [.. listeners, handler];
    }

    public void removeEventListener(string eventType, Delegate handler)
    {
        if (!_theRouter.TryGetValue(eventType, out var listeners)) return;
        if (listeners[0].GetType() != handler.GetType())
            throw new ArgumentException($"Remove listener {eventType}\" failed, Current type is {listeners[0].GetType().Name}, removing type is{handler.GetType().Name}");
        var index = Array.IndexOf(listeners, handler);
        if (index < 0) return;
        if (listeners.Length == 1) _theRouter.Remove(eventType);
        else _theRouter[eventType] = [.. listeners[..index], .. listeners[(index + 1)..]];
    }

    public void triggerEvent(string eventType) =>
        Call<EventCallBack, ValueTuple>(eventType, default, static (listener, _) => listener());

    public void triggerEvent<T1>(string eventType, T1 arg1) =>
        Call<EventCallBack<T1>, T1>(eventType, arg1, static (listener, arg1) => listener(arg1));

    public void triggerEvent<T1, T2>(string eventType, T1 arg1, T2 arg2) =>
        Call<EventCallBack<T1, T2>, (T1, T2)>(eventType, (arg1, arg2), static (listener, args) => listener(args.Item1, args.Item2));

    public void triggerEvent<T1, T2, T3>(string eventType, T1 arg1, T2 arg2, T3 arg3) =>
        Call<EventCallBack<T1, T2, T3>, (T1, T2, T3)>(eventType, (arg1, arg2, arg3),
            static (listener, args) => listener(args.Item1, args.Item2, args.Item3));

    public void triggerEvent<T1, T2, T3, T4>(string eventType, T1 arg1, T2 arg2, T3 arg3, T4 arg4) =>
        Call<EventCallBack<T1, T2, T3, T4>, (T1, T2, T3, T4)>(eventType, (arg1, arg2, arg3, arg4),
            static (listener, args) => listener(args.Item1, args.Item2, args.Item3, args.Item4));

    /// <summary>Calls those who hear an event. Nobody does if it is fired with other argument types than they take.</summary>
    void Call<TCallBack, TArguments>(string eventType, TArguments arguments, Action<TCallBack, TArguments> call) where TCallBack : Delegate
    {
        if (!_theRouter.TryGetValue(eventType, out var listeners)) return;
        if (listeners[0] is not TCallBack)
        {
            EngineLog.Error($"{eventType} was fired for {typeof(TCallBack)}, but its listeners are {listeners[0].GetType()}.");
            return;
        }
        foreach (var listener in listeners)
        {
            try
            {
                call((TCallBack)listener, arguments);
            }
            catch (Exception error)
            {
                EngineLog.Error(error, listener.Target);
            }
        }
    }
}
