namespace Tavrin.Ai;

/// <summary>Holds when any of its conditions does. All of them hear of a transition taken.</summary>
public sealed class ConditionUnion(params ICondition[] conditions) : ICondition
{
    public bool Check() => Array.Exists(conditions, static condition => condition.Check());

    public void OnTriggered() => Array.ForEach(conditions, static condition => condition.OnTriggered());
}
