namespace Tavrin.Engine;

/// <summary>Tells its listeners, in the order in which they came. A failing one is logged and stops no other.</summary>
public sealed class Signal
{
    readonly List<Action> listeners = [];

    public void Add(Action listener) => listeners.Add(listener);

    public void Remove(Action listener) => listeners.Remove(listener);

    public void Clear() => listeners.Clear();

    /// <summary>Replaces all listeners by one.</summary>
    public void Set(Action listener)
    {
        listeners.Clear();
        listeners.Add(listener);
    }

    public void Invoke()
    {
        for (var i = 0; i < listeners.Count; i++) Guard.Run(listeners[i]);
    }
}

/// <inheritdoc cref="Signal"/>
public sealed class Signal<T>
{
    readonly List<Action<T>> listeners = [];

    public void Add(Action<T> listener) => listeners.Add(listener);

    public void Remove(Action<T> listener) => listeners.Remove(listener);

    public void Clear() => listeners.Clear();

    /// <summary>Replaces all listeners by one.</summary>
    public void Set(Action<T> listener)
    {
        listeners.Clear();
        listeners.Add(listener);
    }

    public void Invoke(T value)
    {
        for (var i = 0; i < listeners.Count; i++)
        {
            var listener = listeners[i];
            try
            {
                listener(value);
            }
            catch (Exception error)
            {
                EngineLog.Error(error, listener.Target);
            }
        }
    }
}
