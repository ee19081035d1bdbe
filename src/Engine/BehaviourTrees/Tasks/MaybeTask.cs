namespace Tavrin.Engine;

/// <summary>Runs its tasks as a sequence, and succeeds also when one fails: "if this, then that".</summary>
public sealed class MaybeTask() : InOrderTask(ETaskStatus.Success)
{
    protected override ETaskStatus OnUpdate() => RunningUntil(base.OnUpdate() != ETaskStatus.Running);
}
