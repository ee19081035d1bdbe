namespace Tavrin.Engine;

/// <summary>
/// A node of a behaviour tree. A tree's text names it by its class, without a closing "Task", and sets its public
/// fields; those that are <see cref="SharedVariable"/>s can also be bound to a variable of the tree.
/// </summary>
public abstract class BehaviourTask
{
    /// <summary>The object that carries the tree.</summary>
    public SceneObject SceneObject { get; internal set; } = null!;

    public Transform Transform => SceneObject.Transform;

    /// <summary>It has started, and not ended yet.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>Starts the task unless it runs, updates it, and ends it unless it goes on.</summary>
    internal ETaskStatus Tick()
    {
        if (!IsRunning)
        {
            IsRunning = true;
            OnStart();
        }
        var status = OnUpdate();
        if (status != ETaskStatus.Running) End();
        return status;
    }

    internal virtual void End()
    {
        if (!IsRunning) return;
        IsRunning = false;
        OnEnd();
    }

    internal virtual void FixedStep() => OnFixedStep();

    internal virtual void LateFrame() => OnLateFrame();

    protected static ETaskStatus SuccessIf(bool holds) => holds ? ETaskStatus.Success : ETaskStatus.Failure;

    protected static ETaskStatus RunningUntil(bool isDone) => isDone ? ETaskStatus.Success : ETaskStatus.Running;

    protected virtual void OnStart() { }

    /// <summary>Once a frame, first right after the start.</summary>
    protected virtual ETaskStatus OnUpdate() => ETaskStatus.Success;

    /// <summary>Only while it runs.</summary>
    protected virtual void OnFixedStep() { }

    /// <inheritdoc cref="OnFixedStep"/>
    protected virtual void OnLateFrame() { }

    /// <summary>It succeeded, failed or was cut short.</summary>
    protected virtual void OnEnd() { }
}
