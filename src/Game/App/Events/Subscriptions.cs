using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Listeners that begin one by one and end together, so that none is forgotten and none is there twice.</summary>
public sealed class Subscriptions
{
    readonly List<Action> undos = [];

    public bool IsEmpty => undos.Count == 0;

    public void Add<TCallBack>(EventNameBase<TCallBack> name, TCallBack handler) where TCallBack : Delegate =>
        Add(() => EventCenter.register(name, handler), () => EventCenter.unRegister(name, handler));

    /// <summary>To what is fired at one object.</summary>
    public void Add<TCallBack>(IHasSceneObject target, EventNameBase<TCallBack> name, TCallBack handler) where TCallBack : Delegate =>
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
