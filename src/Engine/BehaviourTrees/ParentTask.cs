namespace Tavrin.Engine;

/// <summary>A task that runs others. When it ends, those that still run are cut short.</summary>
public abstract class ParentTask : BehaviourTask
{
    internal List<BehaviourTask> Children { get; } = [];

    /// <summary>How many tasks it takes; 0 for any number but none.</summary>
    public virtual int ChildCount => 0;

    internal override void End()
    {
        foreach (var child in Children) child.End();
        base.End();
    }

    internal override void FixedStep()
    {
        foreach (var child in Children)
            if (child.IsRunning) child.FixedStep();
    }

    internal override void LateFrame()
    {
        foreach (var child in Children)
            if (child.IsRunning) child.LateFrame();
    }
}
