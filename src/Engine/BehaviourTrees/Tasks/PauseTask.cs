namespace Tavrin.Engine;

/// <summary>Lets time pass.</summary>
public sealed class PauseTask : BehaviourTask
{
    public SharedFloat Seconds = new();
    /// <summary>Where it is more than <see cref="Seconds"/>, the time is drawn between the two.</summary>
    public SharedFloat UpTo = new();

    double end;

    protected override void OnStart() => end = Time.Now + Randoms.Range(Seconds.Value, MathF.Max(Seconds.Value, UpTo.Value));

    protected override ETaskStatus OnUpdate() => RunningUntil(Time.Now >= end);
}
