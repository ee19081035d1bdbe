namespace Tavrin.Engine;

/// <summary>Runs its task again and again, at most once a frame, until it succeeds.</summary>
public sealed class UntilTask : ParentTask
{
    public override int ChildCount => 1;

    protected override ETaskStatus OnUpdate() => RunningUntil(Children[0].Tick() == ETaskStatus.Success);
}
