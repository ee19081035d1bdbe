namespace Tavrin.Ai;

/// <summary>What a <see cref="StateMachine"/> can be in. A machine is one too.</summary>
public interface IState
{
    string Name { get; }

    void OnEnter();

    void OnUpdate();

    void OnLateUpdate();

    void OnFixedUpdate();

    void OnExit();

    /// <summary>The state was added to a machine, and this is that machine's table.</summary>
    void SetParameters(Parameters args);
}
