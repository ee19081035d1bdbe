namespace Tavrin.Engine;

/// <summary>Runs its tasks side by side, and ends as the first of them ends.</summary>
public sealed class ParallelTask : ParentTask
{
    protected override ETaskStatus OnUpdate()
    {
        foreach (var child in Children)
            if (child.Tick() is not ETaskStatus.Running and var status) return status;
        return ETaskStatus.Running;
    }
}
