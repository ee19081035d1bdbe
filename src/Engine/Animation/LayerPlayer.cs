namespace Tavrin.Engine;

/// <summary>One layer of one animator: the state that it plays, and those that it still blends out of.</summary>
sealed class LayerPlayer
{
    /// <summary>Who changes states faster than they blend loses the oldest, of which hardly anything is left to see.</summary>
    const int MostCourses = 4;

    readonly Animator animator;
    readonly AnimatorLayer layer;
    readonly int index;
    readonly StatePlayer[] states;
    readonly Course[] courses = new Course[MostCourses];
    int count;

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
    public IEnumerable<int> StateHashes => states.Select(static state => state.FullHash);

    /// <summary>Before its first frame a layer stands at the start of its first state.</summary>
    public StateInfo Current => count > 0 ? courses[Math.Max(0, count - 2)].Info : states.Length > 0 ? new Course(states[0], 0, 0).Info : default;

    public StateInfo Next => count > 1 ? courses[count - 1].Info : default;

    public StatePlayer? Find(int hash)
    {
        foreach (var state in states)
            if (state.ShortHash == hash || state.FullHash == hash) return state;
        return null;
    }

    public void Play(int hash, float seconds, float normalizedTime)
    {
        var state = hash != 0 ? Find(hash) : count > 0 ? courses[Math.Max(0, count - 2)].State : states.FirstOrDefault();
        if (state != null) Enter(state, seconds, normalizedTime);
        else EngineLog.Warning($"Layer '{layer.Name}' of '{animator.Controller?.Name}' has no state with the hash {hash}.", animator);
    }

    public void Advance(float seconds)
    {
        if (count == 0)
        {
            if (states.Length == 0) return;
            Enter(states[0], 0, 0);
        }
        for (var i = 0; i < count; i++)
        {
            courses[i].State.FollowBlend(seconds);
            courses[i].Advance(seconds, isLatest: i == count - 1);
        }
        var oldest = count - 1;
        while (oldest > 0 && !courses[oldest].IsAlone) oldest--;
        if (oldest > 0) Forget(oldest);
        if (count == 1 && !Follow(layer.AnyState, anyState: true)) Follow(courses[0].State.State.Transitions, anyState: false);
        courses[count - 1].State.Update(index);
    }

    public void Apply(PoseBinding pose)
    {
        if (count == 0 || Weight <= 0) return;
        pose.BeginLayer(index, Weight);
        var left = 1f;
        for (var i = count - 1; i >= 0 && left > 0; i--)
        {
            var share = i == 0 ? left : left * courses[i].Share;
            if (share > 0) courses[i].Apply(pose, share);
            left -= share;
        }
        pose.EndLayer();
    }

    bool Follow(List<AnimatorTransition> transitions, bool anyState)
    {
        foreach (var transition in transitions)
        {
            if (!Holds(transition) || Find(transition.ToHash) is not { } target) continue;
            // A transition out of every state leads to others only, or it would begin anew in each frame.
            if (anyState && target == courses[0].State) continue;
            foreach (var condition in transition.Conditions) animator.TakeTrigger(condition.Hash);
            Enter(target, transition.Duration, 0);
            return true;
        }
        return false;
    }

    bool Holds(AnimatorTransition transition)
    {
        if (transition.ExitTime is { } exit && courses[0].NormalizedTime < exit) return false;
        foreach (var condition in transition.Conditions)
            if (!condition.Holds(animator.Get(condition.Hash))) return false;
        return transition.Conditions.Count > 0 || transition.ExitTime != null;
    }

    void Enter(StatePlayer state, float seconds, float normalizedTime)
    {
        if (seconds <= 0) Forget(count);
        else if (count == MostCourses) Forget(1);
        state.Weigh();
        courses[count] = new Course(state, normalizedTime, count > 0 ? seconds : 0);
        count++;
        state.Enter(index);
    }

    /// <summary>Ends the oldest courses.</summary>
    void Forget(int number)
    {
        Array.Copy(courses, number, courses, 0, count - number);
        count -= number;
    }
}
