using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Jumps, and jumps again after <see cref="delta"/> seconds unless the bot has landed.</summary>
public sealed class AIAction_DoubleJump : AIActionBase
{
    public SharedFloat delta = new();
    /// <summary>The wait is drawn between <see cref="min"/> and <see cref="max"/> instead.</summary>
    public SharedBool random = new();
    public SharedFloat min = new();
    public SharedFloat max = new();

    float secondsLeft;
    bool isDone;

    protected override void OnStart()
    {
        base.OnStart();
        actor.Jump();
        secondsLeft = random.Value ? Randoms.Range(min.Value, max.Value) : delta.Value;
        isDone = false;
    }

    protected override ETaskStatus OnUpdate() => RunningUntil(isDone);

    protected override void OnFixedStep()
    {
        if (isDone) return;
        secondsLeft -= Time.FixedDelta;
        isDone = actor.IsGrounded || secondsLeft <= 0;
        if (isDone && !actor.IsGrounded) actor.Jump();
    }
}
