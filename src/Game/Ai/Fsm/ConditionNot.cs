namespace Tavrin.Ai;

/// <summary>Holds when another does not. The other still hears of a transition taken.</summary>
public sealed class ConditionNot(ICondition? condition) : ICondition
{
    public bool Check() => condition?.Check() != true;

    public void OnTriggered() => condition?.OnTriggered();
}
