namespace Tavrin.Ai;

/// <summary>Holds when all of its conditions do.</summary>
public sealed class ConditionIntersection(params ICondition[] conditions) : ICondition
{
    public bool Check() => Array.TrueForAll(conditions, static condition => condition.Check());

    public void OnTriggered() => Array.ForEach(conditions, static condition => condition.OnTriggered());
}
