namespace Tavrin.Engine;

/// <summary>Runs its task again and again, at most once a frame, however it ends.</summary>
public sealed class RepeatTask : ParentTask
{
    /// <summary>0 is for ever.</summary>
    public SharedInt Count = new();

    int done;

    public override int ChildCount => 1;

    protected override void OnStart() => done = 0;

    protected override ETaskStatus OnUpdate() => RunningUntil(Children[0].Tick() != ETaskStatus.Running && ++done == Count.Value);
}
