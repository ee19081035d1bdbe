namespace Tavrin.Engine;

/// <summary>A state on its way. While one takes over from another, a layer has several.</summary>
struct Course(StatePlayer state, float normalizedTime, float blendSeconds)
{
    public readonly StatePlayer State = state;
    /// <summary>1 is the end of the state, and loops go on counting, for days in a lobby that is left open.</summary>
    public double NormalizedTime = normalizedTime;
    float blended;
    Dictionary<string, AnimationClip>? slots = state.Slots;

    public readonly StateInfo Info => new(State.ShortHash, State.FullHash, (float)NormalizedTime, State.Length, State.Loops);

    /// <summary>It has taken over from all before it.</summary>
    public readonly bool IsAlone => blended >= blendSeconds;

    /// <summary>How much of what was before it is hidden by now. It begins and ends gently.</summary>
    public readonly float Share
    {
        get
        {
            if (IsAlone) return 1;
            var part = blended / blendSeconds;
            return part * part * (3 - 2 * part);
        }
    }

    /// <param name="isLatest">Otherwise it is blended out of, and keeps its clips when others come into their slots.</param>
    public void Advance(float seconds, bool isLatest)
    {
        if (isLatest) slots = State.Slots;
        blended += seconds;
        var before = NormalizedTime;
        NormalizedTime += State.PartOf(seconds);
        if (before < 1 && NormalizedTime >= 1 && !State.Loops) State.End();
    }

    public readonly void Apply(PoseBinding pose, float share) => State.Apply(pose, slots, NormalizedTime, share);
}
