namespace Tavrin.Ai;

/// <summary>A state that does nothing but what is overridden.</summary>
public class StateBase(string name = "") : IState
{
    /// <summary>The table of the machine that holds the state.</summary>
    protected Parameters parameters = new();

    public string Name { get; protected set; } = name;

    public virtual void OnEnter() { }

    public virtual void OnExit() { }

    public virtual void OnFixedUpdate() { }

    public virtual void OnLateUpdate() { }

    public virtual void OnUpdate() { }

    public void SetParameters(Parameters args) => parameters = args;
}
