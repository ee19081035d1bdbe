namespace Tavrin.Engine;

/// <summary>Succeeds when its task fails, and fails when it succeeds.</summary>
public sealed class NotTask : ParentTask
{
    public override int ChildCount => 1;

    protected override ETaskStatus OnUpdate() =>
        Children[0].Tick() is not ETaskStatus.Running and var status ? SuccessIf(status == ETaskStatus.Failure) : ETaskStatus.Running;
}
