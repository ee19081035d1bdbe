namespace Tavrin.Engine;

/// <summary>A place in the frame where other layers join in. They run in the order in which they joined.</summary>
public sealed class FramePhase
{
    Action? actions;

    internal FramePhase() => Statics.OnReset(() => actions = null);

    public void Add(Action action) => actions += action;

    public void Remove(Action action) => actions -= action;

    internal void Run()
    {
        // One that joins or leaves meanwhile changes only the next round.
        foreach (var action in Delegate.EnumerateInvocationList(actions)) Guard.Run(action);
    }
}
