namespace Tavrin.Ai;

/// <summary>A condition about one object.</summary>
public abstract class ConditionBase<T>(T owner) : ICondition
{
    public T Owner { get; } = owner;

    public abstract bool Check();

    public virtual void OnTriggered() { }
}
