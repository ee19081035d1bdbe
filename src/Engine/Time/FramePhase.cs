namespace Tavrin.Engine;

/// <summary>A place in the frame where other layers join in. They run in the order in which they joined.</summary>
public sealed class FramePhase
{
    readonly List<Action> actions = [];
    int next;

    internal FramePhase() => Statics.OnReset(actions.Clear);

    public void Add(Action action) => actions.Add(action);

    public void Remove(Action action)
    {
        var index = actions.IndexOf(action);
        if (index < 0) return;
        actions.RemoveAt(index);
        // Who leaves during the round makes nobody miss his turn.
        if (index < next) next--;
    }

    internal void Run()
    {
        for (next = 0; next < actions.Count;) Guard.Run(actions[next++]);
        next = 0;
    }
}
