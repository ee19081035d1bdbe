namespace Tavrin.Engine;

/// <summary>A task that tests something, and so never goes on running.</summary>
public abstract class ConditionalTask : BehaviourTask
{
    protected abstract bool Holds();

    protected sealed override ETaskStatus OnUpdate() => SuccessIf(Holds());
}
