namespace Tavrin.Engine;

/// <summary>A place in the frame where other layers join in. They run in the order in which they joined.</summary>
public sealed class FramePhase
{
    readonly List<Action> actions = [];

    internal FramePhase() => Statics.OnReset(actions.Clear);

    public void Add(Action action) => actions.Add(action);

    public void Remove(Action action) => actions.Remove(action);

    internal void Run()
    {
        for (var i = 0; i < actions.Count; i++) Guard.Run(actions[i]);
    }
}
