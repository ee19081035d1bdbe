namespace Tavrin.Engine;

/// <summary>
/// Plays a controller on the tree below its object: once a frame, after the frame callbacks. It works on the server
/// too. States and parameters go by name or by <see cref="Hash"/>.
/// </summary>
public sealed partial class Animator : Component, IAnimated
{
    LayerPlayer[] layers = [];
    PoseBinding? pose;
    readonly List<AnimationClip> ended = [];
    List<Renderer>? renderers;

    /// <summary>Setting one starts it from the beginning.</summary>
    [Saved]
    public AnimatorController? Controller
    {
        get;
        set
        {
            field = value;
            Restart();
        }
    }

    public float Speed = 1;

    /// <summary>Off, an animator whose renderers nobody sees keeps its states going but leaves the nodes as they are.</summary>
    public bool AnimatesUnseen = true;

    public int LayerCount => layers.Length;

    /// <summary>The clips that were put into slots. Each change makes a new list, since a state that is blended out of keeps the old one.</summary>
    internal Dictionary<string, AnimationClip>? Slots { get; private set; }

    /// <summary>A clip that doesn't loop has come to its end.</summary>
    public event Action<AnimationClip>? Finished;

    /// <summary>FNV-1a: the same number in every process. Empty text gives 0.</summary>
    public static int Hash(string text)
    {
        if (text.Length == 0) return 0;
        var hash = 2166136261;
        foreach (var c in text)
        {
            hash = (hash ^ (byte)c) * 16777619;
            if (c > 255) hash = (hash ^ (uint)(c >> 8)) * 16777619;
        }
        return (int)hash;
    }

    /// <summary>Plays a state from a point of its course; an empty name plays the current one anew.</summary>
    public void Play(string state, int layer = 0, float normalizedTime = 0) => Play(Hash(state), layer, normalizedTime);

    public void Play(int state, int layer = 0, float normalizedTime = 0) => Layer(layer)?.Play(state, 0, normalizedTime);

    /// <summary>Blends over to a state within some seconds, also out of a running blend.</summary>
    public void CrossFade(string state, float seconds, int layer = 0, float normalizedTime = 0) => CrossFade(Hash(state), seconds, layer, normalizedTime);

    public void CrossFade(int state, float seconds, int layer = 0, float normalizedTime = 0) => Layer(layer)?.Play(state, seconds, normalizedTime);

    /// <summary>The layer plays this state, or blends over to it.</summary>
    public bool IsInState(string state, int layer = 0) => IsInState(Hash(state), layer);

    public bool IsInState(int state, int layer = 0) => CurrentState(layer).Is(state) || NextState(layer).Is(state);

    public StateInfo CurrentState(int layer = 0) => Layer(layer)?.Current ?? default;

    /// <summary>The state that the layer blends over to; its hashes are 0 when it doesn't.</summary>
    public StateInfo NextState(int layer = 0) => Layer(layer)?.Next ?? default;

    /// <summary>How far the current state has played; 1 is its end, and loops go on counting.</summary>
    public float NormalizedTime(int layer = 0) => CurrentState(layer).NormalizedTime;

    /// <summary>The full hashes of a layer's states, in the controller's order.</summary>
    public IEnumerable<int> StateHashes(int layer) => Layer(layer)?.StateHashes ?? [];

    public float GetLayerWeight(int layer) => Layer(layer)?.Weight ?? 0;

    public void SetLayerWeight(int layer, float weight)
    {
        if (Layer(layer) is { } player) player.Weight = Maths.Clamp01(weight);
    }

    /// <summary>Puts a clip in the place of the controller's clip with that name; null brings the own one back.</summary>
    public void SetClip(string slot, AnimationClip? clip)
    {
        Slots = new(Slots ?? []);
        if (clip == null) Slots.Remove(slot);
        else Slots[slot] = clip;
    }

    /// <summary>The clip that plays in a slot.</summary>
    public AnimationClip? GetClip(string slot) =>
        Slots?.GetValueOrDefault(slot) ?? Controller?.Clips.FirstOrDefault(c => c.Name == slot);

    /// <summary>Looks the nodes up again, after the tree below has changed. States go on.</summary>
    public void Rebind()
    {
        pose?.Release();
        pose = null;
        rigNodes = null;
        renderers = null;
    }

    /// <summary>Starts all layers and parameters from the beginning.</summary>
    public void Restart()
    {
        Rebind();
        ResetParameters();
        layers = Controller?.Layers.Select((layer, index) => new LayerPlayer(this, layer, index)).ToArray() ?? [];
    }

    /// <summary>Moves states and nodes on by some seconds; 0 brings the nodes where the states stand.</summary>
    public void Update(float seconds)
    {
        seconds *= Speed;
        foreach (var layer in layers) layer.Advance(seconds);
        if (AnimatesUnseen || pose == null || IsSeen()) Pose();
        if (ended.Count > 0) TellEnds();
    }

    void IAnimated.Animate() => Update(Time.Delta);

    void Pose()
    {
        if (pose == null) Bind();
        pose!.Begin();
        foreach (var layer in layers) layer.Apply(pose);
        pose.End();
        RunIk();
    }

    /// <summary>All nodes are noted as they stand at rest, before the first of them moves.</summary>
    void Bind()
    {
        pose = new PoseBinding(Transform, Controller?.Layers ?? []);
        if (Controller != null)
            foreach (var clip in Controller.Clips) pose.Bind(clip);
        if (Rig == null) return;
        foreach (var name in Rig.Nodes) pose.Bind(name);
        rigNodes = new RigBinding(Transform, Rig);
    }

    internal void TellEnd(AnimationClip clip) => ended.Add(clip);

    void TellEnds()
    {
        // A listener may play on, and so end the next one.
        var clips = ended.ToArray();
        ended.Clear();
        foreach (var clip in clips) Finished?.Invoke(clip);
    }

    internal AnimationClip? Resolve(AnimationClip? clip) => Resolve(clip, Slots);

    internal static AnimationClip? Resolve(AnimationClip? clip, Dictionary<string, AnimationClip>? slots) =>
        clip != null && slots != null && slots.TryGetValue(clip.Name, out var other) ? other : clip;

    protected internal override void OnEnabled() => Animators.Add(this);

    protected internal override void OnDisabled() => Animators.Remove(this);

    LayerPlayer? Layer(int index) => (uint)index < (uint)layers.Length ? layers[index] : null;

    /// <summary>Whether a renderer below was drawn a moment ago. Without any, or without a window, it counts as seen.</summary>
    bool IsSeen()
    {
        if (Graphics.Device == null) return true;
        renderers ??= [.. SceneObject.GetAllInChildren<Renderer>(hidden: true)];
        foreach (var renderer in renderers)
            if (renderer.IsOnScreen) return true;
        return renderers.Count == 0;
    }
}
