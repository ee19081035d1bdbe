namespace Tavrin.Engine;

/// <summary>Plays single clips on the tree below its object, without states.</summary>
public sealed class ClipPlayer : Component, IAnimated
{
    public List<AnimationClip> Clips = [];
    /// <summary>Plays the first clip as soon as it is shown.</summary>
    public bool PlaysAtStart = true;
    public float Speed = 1;

    static readonly AnimatorLayer[] oneLayer = [new()];

    PoseBinding? pose;
    AnimationClip? clip;

    public bool IsPlaying => clip != null;

    /// <summary>Seconds into the clip.</summary>
    public float At { get; set; }

    /// <summary>Plays the first clip, or the one with a name, from its start. Another one that plays ends.</summary>
    public bool Play(string name = "")
    {
        var found = name == "" ? Clips.FirstOrDefault() : Clips.Find(c => c.Name == name);
        if (found == null) return false;
        clip = found;
        At = 0;
        return true;
    }

    public void Stop() => clip = null;

    protected internal override void OnEnabled()
    {
        Animators.Add(this);
        if (PlaysAtStart) Play();
    }

    protected internal override void OnDisabled() => Animators.Remove(this);

    void IAnimated.Animate()
    {
        if (clip is not { } playing) return;
        At += Time.Delta * Speed;
        var isOver = At >= playing.Length && !playing.Loops;
        pose ??= new PoseBinding(Transform, oneLayer);
        pose.Begin();
        pose.BeginLayer(0, 1);
        pose.Add(playing, playing.Loops ? Maths.Repeat(At, playing.Length) : MathF.Min(At, playing.Length), 1);
        pose.EndLayer();
        pose.End();
        if (isOver) clip = null;
    }
}
