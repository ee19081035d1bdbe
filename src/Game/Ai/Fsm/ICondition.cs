namespace Tavrin.Ai;

/// <summary>What must hold for a <see cref="Transition"/>. Several transitions may share one.</summary>
public interface ICondition
{
    bool Check();

    /// <summary>A transition that carries the condition was taken, and its new state has been entered.</summary>
    void OnTriggered();
}
