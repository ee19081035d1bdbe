namespace Tavrin.Engine;

/// <summary>Runs a behaviour tree on its object, one tick a frame. Disabling it cuts the running tasks short.</summary>
public sealed class BehaviourTree : Component
{
    readonly Dictionary<string, SharedVariable> variables = [];
    BehaviourTask? root;

    /// <summary>The root has succeeded or failed.</summary>
    public event Action? Ended;

    public bool StartWhenEnabled { get; set; } = true;

    /// <summary>A tree that has ended begins again in the next frame, with its variables as they are.</summary>
    public bool RestartWhenComplete { get; set; }

    /// <summary>It is ticked.</summary>
    public bool IsStarted { get; private set; }

    /// <summary>Setting it stops what ran, and makes new variables.</summary>
    public ExternalBehavior? ExternalBehavior
    {
        get;
        set
        {
            Stop();
            field = value;
            variables.Clear();
            root = value?.Instantiate(SceneObject, variables);
        }
    }

    /// <summary>Begins at the root. The first tick comes with the next frame callback, so variables can still be set.</summary>
    public void Start()
    {
        Stop();
        IsStarted = root != null;
    }

    public void Stop()
    {
        IsStarted = false;
        root?.End();
    }

    /// <summary>Does nothing where the tree has no variable of that name and type.</summary>
    public void SetVariable<T>(string name, T value) => GetVariable<T>(name)?.Value = value;

    public SharedVariable<T>? GetVariable<T>(string name) => variables.GetValueOrDefault(name) as SharedVariable<T>;

    protected internal override void OnEnabled()
    {
        if (StartWhenEnabled) Start();
    }

    protected internal override void OnDisabled() => Stop();

    protected internal override void OnFrame()
    {
        if (!IsStarted || root!.Tick() == ETaskStatus.Running) return;
        IsStarted &= RestartWhenComplete;
        Ended?.Invoke();
    }

    protected internal override void OnFixedStep()
    {
        if (root is { IsRunning: true }) root.FixedStep();
    }

    protected internal override void OnLateFrame()
    {
        if (root is { IsRunning: true }) root.LateFrame();
    }

    protected internal override void ForgetListeners() => Ended = null;
}
