using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Keeps the bot facing somebody.</summary>
public sealed class AIAction_LookAt : AIActionBase
{
    public SharedActor target = new();
    /// <summary>0 is for ever.</summary>
    public SharedInt runFrameCount = new();
    /// <summary>Degrees a second; 0 turns at once.</summary>
    public float TurnSpeed;

    int frames;

    protected override void OnStart()
    {
        base.OnStart();
        frames = 0;
    }

    protected override ETaskStatus OnUpdate()
    {
        if (target.Present is { } other) controller.TurnToward(Maths.Normalize(other.Transform.Position - Transform.Position), TurnSpeed);
        return RunningUntil(++frames == runFrameCount.Value);
    }
}
