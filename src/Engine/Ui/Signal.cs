namespace Tavrin.Engine;

/// <summary>
/// Tells its listeners, in the order in which they came. A failing one is logged and stops no other. Whoever comes
/// or goes meanwhile changes only the next round.
/// </summary>
public sealed class Signal
{
    Action? listeners;

    public void Add(Action listener) => listeners += listener;

    public void Remove(Action listener) => listeners -= listener;

    public void Clear() => listeners = null;

    /// <summary>Replaces all listeners by one.</summary>
    public void Set(Action listener) => listeners = listener;

    public void Invoke()
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners)) Guard.Run(listener);
    }
}

/// <inheritdoc cref="Signal"/>
public sealed class Signal<T>
{
    Action<T>? listeners;

    public void Add(Action<T> listener) => listeners += listener;

    public void Remove(Action<T> listener) => listeners -= listener;

    public void Clear() => listeners = null;

    /// <summary>Replaces all listeners by one.</summary>
    public void Set(Action<T> listener) => listeners = listener;

    public void Invoke(T value)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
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
