namespace Tavrin.Engine;

/// <summary>One layer of one animator: where it stands, and where it blends to.</summary>
sealed class LayerPlayer
{
    readonly Animator animator;
    readonly AnimatorLayer layer;
    readonly int index;
    readonly StatePlayer[] states;
    StatePlayer? current, next;
    float blended, blendSeconds;

    public LayerPlayer(Animator animator, AnimatorLayer layer, int index)
    {
        this.animator = animator;
        this.layer = layer;
        this.index = index;
        Weight = index == 0 ? 1 : layer.Weight;
        states = layer.States.Select(s => new StatePlayer(animator, layer, s)).ToArray();
    }

    public string Name => layer.Name;
    public bool HasIk => layer.HasIk;
    public float Weight { get; set; }
    public StateInfo Current => (current ?? states.FirstOrDefault())?.Info ?? default;
    public StateInfo Next => next?.Info ?? default;

    public StatePlayer? Find(int hash)
    {
        foreach (var state in states)
            if (state.ShortHash == hash || state.FullHash == hash) return state;
        return null;
    }

    public void Play(int hash, float seconds, float normalizedTime)
    {
        var state = hash == 0 ? current ?? states.FirstOrDefault() : Find(hash);
        if (state == null)
        {
            EngineLog.Warning($"Layer '{layer.Name}' of '{animator.Controller?.Name}' has no state with the hash {hash}.", animator);
            return;
        }
        Enter(state, seconds, normalizedTime);
    }

    public void Advance(float seconds)
    {
        if (current == null)
        {
            if (states.Length == 0) return;
            Enter(states[0], 0, 0);
        }
        current!.Advance(seconds);
        if (next != null)
        {
            next.Advance(seconds);
            blended += seconds;
            if (blended >= blendSeconds) (current, next) = (next, null);
        }
        if (next == null) Follow(layer.AnyState, anyState: true);
        if (next == null) Follow(current.State.Transitions, anyState: false);
        (next ?? current).Update(index);
    }

    public void Apply(PoseBinding pose)
    {
        if (current == null || Weight <= 0) return;
        pose.BeginLayer(Weight, layer.Mask);
        var share = next == null ? 0 : Maths.Clamp01(blended / blendSeconds);
        current.Apply(pose, 1 - share);
        next?.Apply(pose, share);
        pose.EndLayer();
    }

    void Follow(List<AnimatorTransition> transitions, bool anyState)
    {
        foreach (var transition in transitions)
        {
            var target = Find(Animator.Hash(transition.To));
            // A transition out of every state leads to others only, or it would begin anew in each frame.
            if (target == null || (anyState && target == current) || !Holds(transition)) continue;
            foreach (var condition in transition.Conditions)
                if (IsTrigger(condition.Parameter)) animator.ResetTrigger(condition.Parameter);
            Enter(target, transition.Duration, 0);
            return;
        }
    }

    bool Holds(AnimatorTransition transition)
    {
        if (transition.ExitTime is { } exit && current!.NormalizedTime < exit) return false;
        foreach (var condition in transition.Conditions)
        {
            var value = animator.GetFloat(condition.Parameter);
            var holds = condition.Test switch
            {
                ECondition.If => value != 0,
                ECondition.IfNot => value == 0,
                ECondition.Greater => value > condition.Value,
                ECondition.Less => value < condition.Value,
                ECondition.Equals => value == condition.Value,
                _ => value != condition.Value,
            };
            if (!holds) return false;
        }
        return transition.Conditions.Count > 0 || transition.ExitTime != null;
    }

    bool IsTrigger(string name)
    {
        foreach (var parameter in animator.Parameters)
            if (parameter.Name == name) return parameter.Type == EParameterType.Trigger;
        return false;
    }

    void Enter(StatePlayer state, float seconds, float normalizedTime)
    {
        if (next != null) (current, next) = (next, null);
        // The same state again blends out of a copy of itself.
        if (state == current && seconds > 0) current = state.Copy();
        state.Begin(normalizedTime);
        if (current == null || seconds <= 0)
        {
            current = state;
        }
        else
        {
            next = state;
            blended = 0;
            blendSeconds = seconds;
        }
        state.Enter(index);
    }
}
