using System.Numerics;

namespace Tavrin.Engine;

/// <summary>One state of one animator: its speed, and the weights of its clips.</summary>
sealed class StatePlayer
{
    /// <summary>How long it takes from one clip to another when a parameter leaps.</summary>
    const float GlideSeconds = 0.15f;

    readonly Animator animator;
    readonly StateBehaviour[] behaviours;
    readonly float[] weights, wanted;
    readonly int blendX, blendY, blendZ, speedParameter;
    readonly bool choosesOnce;

    public StatePlayer(Animator animator, AnimatorLayer layer, AnimatorState state)
    {
        this.animator = animator;
        State = state;
        ShortHash = Animator.Hash(state.Name);
        FullHash = Animator.Hash(state.Group == "" ? $"{layer.Name}.{state.Name}" : $"{layer.Name}.{state.Group}.{state.Name}");
        blendX = Animator.Hash(state.BlendX);
        blendY = Animator.Hash(state.BlendY);
        blendZ = Animator.Hash(state.BlendZ);
        speedParameter = Animator.Hash(state.SpeedParameter);
        choosesOnce = animator.Parameters.Any(parameter => parameter.Hash == blendX && parameter.Type == EParameterType.Int);
        behaviours = state.Behaviours.Select(StateBehaviour.Make).OfType<StateBehaviour>().ToArray();
        weights = new float[state.Motions.Count];
        wanted = new float[weights.Length];
        if (weights.Length == 1) weights[0] = 1;
        Weigh();
    }

    public AnimatorState State { get; }
    public int ShortHash { get; }
    public int FullHash { get; }

    /// <summary>Seconds, speed included.</summary>
    public float Length
    {
        get
        {
            var speed = MathF.Abs(Speed);
            return speed > 0 ? ClipLength / speed : ClipLength;
        }
    }

    public bool Loops
    {
        get
        {
            foreach (var motion in State.Motions)
                if (animator.Resolve(motion.Clip) is { Loops: true }) return true;
            return false;
        }
    }

    public Dictionary<string, AnimationClip>? Slots => animator.Slots;

    float Speed => State.Speed * (speedParameter == 0 ? 1 : animator.Get(speedParameter));

    float ClipLength
    {
        get
        {
            var length = 0f;
            for (var i = 0; i < weights.Length; i++) length += weights[i] * (animator.Resolve(State.Motions[i].Clip)?.Length ?? 0);
            return length > 0 ? length : 1;
        }
    }

    /// <summary>How much of the state passes in some seconds.</summary>
    public float PartOf(float seconds) => seconds * Speed / ClipLength;

    public void Enter(int layer)
    {
        foreach (var behaviour in behaviours)
        {
            try
            {
                behaviour.OnEnter(animator, layer);
            }
            catch (Exception error)
            {
                EngineLog.Error(error, animator);
            }
        }
    }

    public void Update(int layer)
    {
        foreach (var behaviour in behaviours)
        {
            try
            {
                behaviour.OnUpdate(animator, layer);
            }
            catch (Exception error)
            {
                EngineLog.Error(error, animator);
            }
        }
    }

    /// <summary>Tells whoever listens that the clips have played to their end.</summary>
    public void End()
    {
        for (var i = 0; i < weights.Length; i++)
            if (weights[i] > 0 && animator.Resolve(State.Motions[i].Clip) is { } clip) animator.TellEnd(clip);
    }

    public void Apply(PoseBinding pose, Dictionary<string, AnimationClip>? slots, double normalizedTime, float share)
    {
        for (var i = 0; i < weights.Length; i++)
        {
            if (weights[i] <= 0 || Animator.Resolve(State.Motions[i].Clip, slots) is not { } clip) continue;
            var at = clip.Loops ? Maths.Repeat((float)(normalizedTime % 1), 1) : Maths.Clamp01((float)normalizedTime);
            pose.Add(clip, at * clip.Length, weights[i] * share);
        }
    }

    /// <summary>A float blends the clips all the time. A whole number chooses one as the state begins, and it plays to its end.</summary>
    public void FollowBlend(float seconds)
    {
        if (!choosesOnce) Weigh(seconds);
    }

    /// <summary>
    /// Shares the blend among the motions: the nearer their place to the parameters, the more. Where a parameter leaps, some
    /// seconds bring them only a part of the way.
    /// </summary>
    public void Weigh(float seconds = float.PositiveInfinity)
    {
        if (weights.Length < 2) return;
        var at = new Vector3(animator.Get(blendX), animator.Get(blendY), animator.Get(blendZ));
        var sum = 0f;
        for (var i = 0; i < wanted.Length; i++) sum += wanted[i] = Influence(i, at);
        var farthest = 0f;
        for (var i = 0; i < wanted.Length; i++)
        {
            wanted[i] = sum > 0 ? wanted[i] / sum : i == 0 ? 1 : 0;
            farthest = MathF.Max(farthest, MathF.Abs(wanted[i] - weights[i]));
        }
        if (farthest == 0) return;
        var part = seconds / (farthest * GlideSeconds);
        for (var i = 0; i < weights.Length; i++) weights[i] = Maths.Lerp(weights[i], wanted[i], part);
    }

    /// <summary>1 at the motion's own place, falling to 0 at every other's: in one dimension exactly the straight blend.</summary>
    float Influence(int index, Vector3 at)
    {
        var place = State.Motions[index].Place;
        var influence = 1f;
        for (var i = 0; i < weights.Length; i++)
        {
            var way = State.Motions[i].Place - place;
            var square = way.LengthSquared();
            if (i != index && square > 0) influence = MathF.Min(influence, 1 - Vector3.Dot(at - place, way) / square);
        }
        return Maths.Clamp01(influence);
    }
}
