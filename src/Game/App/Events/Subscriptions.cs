using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Listeners that begin one by one and end together, so that none is forgotten and none is there twice.</summary>
public sealed class Subscriptions
{
    readonly List<Action> undos = [];

    public bool IsEmpty => undos.Count == 0;

    public void Add(EventName name, EventCallBack handler) =>
        Add(() => EventCenter.register(name, handler), () => EventCenter.unRegister(name, handler));

    public void Add<T1>(EventName<T1> name, EventCallBack<T1> handler) =>
        Add(() => EventCenter.register(name, handler), () => EventCenter.unRegister(name, handler));

    public void Add<T1, T2>(EventName<T1, T2> name, EventCallBack<T1, T2> handler) =>
        Add(() => EventCenter.register(name, handler), () => EventCenter.unRegister(name, handler));

    public void Add<T1, T2, T3>(EventName<T1, T2, T3> name, EventCallBack<T1, T2, T3> handler) =>
        Add(() => EventCenter.register(name, handler), () => EventCenter.unRegister(name, handler));

    public void Add<T1, T2, T3, T4>(EventName<T1, T2, T3, T4> name, EventCallBack<T1, T2, T3, T4> handler) =>
        Add(() => EventCenter.register(name, handler), () => EventCenter.unRegister(name, handler));

    public void Add(Component target, EventName name, EventCallBack handler) =>
        Add(() => EventCenter.targetRegister(target, name, handler), () => EventCenter.targetUnregister(target, name, handler));

    public void Add<T1>(Component target, EventName<T1> name, EventCallBack<T1> handler) =>
        Add(() => EventCenter.targetRegister(target, name, handler), () => EventCenter.targetUnregister(target, name, handler));

    public void Add<T1, T2>(Component target, EventName<T1, T2> name, EventCallBack<T1, T2> handler) =>
        Add(() => EventCenter.targetRegister(target, name, handler), () => EventCenter.targetUnregister(target, name, handler));

    public void Add<T1, T2, T3>(Component target, EventName<T1, T2, T3> name, EventCallBack<T1, T2, T3> handler) =>
        Add(() => EventCenter.targetRegister(target, name, handler), () => EventCenter.targetUnregister(target, name, handler));

    public void Add<T1, T2, T3, T4>(Component target, EventName<T1, T2, T3, T4> name, EventCallBack<T1, T2, T3, T4> handler) =>
        Add(() => EventCenter.targetRegister(target, name, handler), () => EventCenter.targetUnregister(target, name, handler));

    /// <summary>For what is not on the event bus.</summary>
    public void Add(Action begin, Action end)
    {
        begin();
        undos.Add(end);
    }

    /// <summary>Ends them all.</summary>
    public void Clear()
    {
        foreach (var undo in undos) undo();
        undos.Clear();
    }
}
