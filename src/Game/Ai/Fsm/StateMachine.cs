using System.Numerics;
using Tavrin.App;

namespace Tavrin.Ai;

/// <summary>
/// States, and the transitions between them. Whoever owns a machine enters, updates and exits it; as a state of another
/// machine, it falls back on that one's parameters.
/// </summary>
public class StateMachine(string name) : IState
{
    const string MissingState = "添加Transition失败，StateMachine不包含状态";

    readonly HashSet<IState> states = [];
    readonly Dictionary<IState, List<Transition>> transitions = [];

    /// <summary>Unlike <see cref="AddState"/>, this does not give the state the machine's parameters.</summary>
    public StateMachine(string name, IState defaultState) : this(name)
    {
        states.Add(defaultState);
        this.defaultState = defaultState;
    }

    public string Name { get; } = name;

    /// <summary>Is entered with the machine.</summary>
    public IState? defaultState { get; private set; }

    public IState? currentState { get; private set; }

    public Parameters parameters { get; } = new();

    /// <summary>The first state added is the default.</summary>
    public T AddState<T>(T state) where T : IState
    {
        if (!states.Add(state)) throw new ArgumentException($"{Name} has the state {state.Name} already.", nameof(state));
        state.SetParameters(parameters);
        if (states.Count == 1) defaultState = state;
        return state;
    }

    /// <summary>Drops a state with the transitions from and to it. A machine that is in it stays there.</summary>
    public void RemoveState(IState state)
    {
        if (!states.Remove(state)) return;
        transitions.Remove(state);
        foreach (var outgoing in transitions.Values) outgoing.RemoveAll(transition => transition.To == state);
    }

    /// <summary>The transitions, the default and the current state stay.</summary>
    public void RemoveAllState() => states.Clear();

    /// <summary>The transitions of a state are tried in the order in which they were added.</summary>
    public void AddTransition(Transition transition)
    {
        if (!states.Contains(transition.From) || !states.Contains(transition.To))
        {
            Log.logError("添加Transition失败，StateMachine不包含From或To状态");
            return;
        }
        if (!transitions.TryGetValue(transition.From, out var outgoing)) transitions[transition.From] = outgoing = [];
        outgoing.Add(transition);
    }

    /// <summary>Null, and an error in the log, when one of the two is no state of this machine.</summary>
    public Transition? AddTransition(IState from, IState to, params ICondition[] conditions)
    {
        var missing = new[] { from, to }.Where(state => !states.Contains(state)).Select(static state => state.Name).ToArray();
        if (missing.Length > 0)
        {
            Log.logError(MissingState + string.Join('、', missing));
            return null;
        }
        var transition = new Transition(from, to, conditions);
        AddTransition(transition);
        return transition;
    }

    public void RemoveTransition(Transition transition) => transitions.GetValueOrDefault(transition.From)?.Remove(transition);

    public void RemoveStateTransitions(IState state) => transitions.Remove(state);

    public void RemoveAllTransition() => transitions.Clear();

    /// <summary>Exits the current state and enters another. Setting the current one does nothing.</summary>
    public void SetCurrentState(IState? state)
    {
        if (state == currentState) return;
        currentState?.OnExit();
        currentState = state;
        state?.OnEnter();
    }

    /// <summary>Takes the first transition of the current state that is open, if there is one.</summary>
    public void CheckTransition()
    {
        if (currentState == null || !transitions.TryGetValue(currentState, out var outgoing)) return;
        if (outgoing.Find(static transition => transition.Check()) is not { } open) return;
        SetCurrentState(open.To);
        open.HandleTrigger();
    }

    public virtual void OnEnter() => SetCurrentState(defaultState);

    public virtual void OnUpdate()
    {
        currentState?.OnUpdate();
        CheckTransition();
    }

    public virtual void OnLateUpdate() => currentState?.OnLateUpdate();

    public virtual void OnFixedUpdate() => currentState?.OnFixedUpdate();

    public virtual void OnExit() => SetCurrentState(null);

    public void SetParameters(Parameters args) => parameters.parentParameters = args;

    public void SetFloat(string name, float value) => parameters.SetFloat(name, value);

    public float GetFloat(string name, float defaultValue = 0) => parameters.GetFloat(name, defaultValue);

    public void SetInt(string name, int value) => parameters.SetInt(name, value);

    public int GetInt(string name, int defaultValue = 0) => parameters.GetInt(name, defaultValue);

    public void SetVector3(string name, Vector3 value) => parameters.SetVector3(name, value);

    public Vector3 GetVector3(string name, Vector3 defaultValue = default) => parameters.GetVector3(name, defaultValue);

    public void SetBool(string name, bool value) => parameters.SetBool(name, value);

    public bool GetBool(string name, bool defaultValue = false) => parameters.GetBool(name, defaultValue);
}
