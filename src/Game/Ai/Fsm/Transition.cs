/*
 * Joins two states by conditions that StateMachine polls in CheckTransition, which enters To
 * before it calls HandleTrigger.
 */
namespace Tavrin.Ai;

/// <summary>A way from one state to another, open when all its conditions hold.</summary>
public sealed class Transition(IState from, IState to, params ICondition[]? conditions)
{
    readonly List<ICondition> conditions = [.. conditions ?? []];

    public IState From { get; } = from;

    public IState To { get; } = to;

    /// <summary>
    /// True for an empty list, so a transition without conditions is always open. Stops at the
    /// first that fails, leaving later ones unasked.
    /// </summary>
    public bool Check() => conditions.TrueForAll(static condition => condition.Check());

    public void HandleTrigger() => conditions.ForEach(static condition => condition.OnTriggered());

    public void AddCondition(ICondition condition) => conditions.Add(condition);

    public void RemoveCondition(ICondition condition) => conditions.Remove(condition);

    public void RemoveAllCondition() => conditions.Clear();
}
