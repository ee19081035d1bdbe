using System.Numerics;

namespace Tavrin.Engine;

/// <summary>One state of one animator: how far it has played, and the weights of its clips.</summary>
sealed class StatePlayer
{
    readonly Animator animator;
    readonly AnimatorLayer layer;
    readonly StateBehaviour[] behaviours;
    readonly float[] weights;
    readonly int blendX, blendY, speedParameter;

    public StatePlayer(Animator animator, AnimatorLayer layer, AnimatorState state)
    {
        this.animator = animator;
        this.layer = layer;
        State = state;
        ShortHash = Animator.Hash(state.Name);
        FullHash = Animator.Hash(state.Group == "" ? $"{layer.Name}.{state.Name}" : $"{layer.Name}.{state.Group}.{state.Name}");
        blendX = Animator.Hash(state.BlendX);
        blendY = Animator.Hash(state.BlendY);
        speedParameter = Animator.Hash(state.SpeedParameter);
        behaviours = state.Behaviours.Select(StateBehaviour.Make).OfType<StateBehaviour>().ToArray();
        weights = new float[state.Motions.Count];
        if (weights.Length == 1) weights[0] = 1;
    }

    public AnimatorState State { get; }
    public int ShortHash { get; }
    public int FullHash { get; }
    public float NormalizedTime { get; private set; }

    public StateInfo Info => new(ShortHash, FullHash, NormalizedTime, Length, Loops);

    /// <summary>Seconds, speed included.</summary>
    float Length
    {
        get
        {
            var length = ClipLength;
            var speed = MathF.Abs(Speed);
            return speed > 0 ? length / speed : length;
        }
    }

    float Speed => State.Speed * (speedParameter == 0 ? 1 : animator.GetFloat(speedParameter));

    bool Loops
    {
        get
        {
            foreach (var motion in State.Motions)
                if (animator.Resolve(motion.Clip) is { Loops: true }) return true;
            return false;
        }
    }

    float ClipLength
    {
        get
        {
            Weigh();
            var length = 0f;
            for (var i = 0; i < weights.Length; i++) length += weights[i] * (animator.Resolve(State.Motions[i].Clip)?.Length ?? 0);
            return length > 0 ? length : 1;
        }
    }

    public StatePlayer Copy() => new(animator, layer, State) { NormalizedTime = NormalizedTime };

    public void Begin(float normalizedTime) => NormalizedTime = normalizedTime;

    public void Advance(float seconds) => NormalizedTime += seconds * Speed / ClipLength;

    public void Enter(int layerIndex)
    {
        foreach (var behaviour in behaviours) behaviour.OnEnter(animator, layerIndex);
    }

    public void Update(int layerIndex)
    {
        foreach (var behaviour in behaviours) behaviour.OnUpdate(animator, layerIndex);
    }

    public void Apply(PoseBinding pose, float share)
    {
        if (share <= 0) return;
        Weigh();
        for (var i = 0; i < weights.Length; i++)
        {
            if (weights[i] <= 0 || animator.Resolve(State.Motions[i].Clip) is not { } clip) continue;
            var at = clip.Loops ? Maths.Repeat(NormalizedTime, 1) : Maths.Clamp01(NormalizedTime);
            pose.Add(clip, at * clip.Length, weights[i] * share);
        }
    }

    /// <summary>Shares the blend among the motions: the nearer their place to the parameters, the more.</summary>
    void Weigh()
    {
        if (weights.Length < 2) return;
        var at = new Vector2(blendX == 0 ? 0 : animator.GetFloat(blendX), blendY == 0 ? 0 : animator.GetFloat(blendY));
        var sum = 0f;
        for (var i = 0; i < weights.Length; i++) sum += weights[i] = Influence(i, at);
        for (var i = 0; i < weights.Length; i++) weights[i] = sum > 0 ? weights[i] / sum : i == 0 ? 1 : 0;
    }

    /// <summary>1 at the motion's own place, falling to 0 at every other's: in one dimension exactly the straight blend.</summary>
    float Influence(int index, Vector2 at)
    {
        var place = State.Motions[index].Place;
        var influence = 1f;
        for (var i = 0; i < weights.Length; i++)
        {
            var way = State.Motions[i].Place - place;
            var square = way.LengthSquared();
            if (i != index && square > 0) influence = MathF.Min(influence, 1 - Vector2.Dot(at - place, way) / square);
        }
        return Maths.Clamp01(influence);
    }
}
