using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Turns until the bot faces a place.</summary>
public sealed class AIAction_TurnTo : AIActionBase
{
    public SharedVector3 Position = new();
    /// <summary>Degrees a second; 0 turns at once.</summary>
    public float TurnSpeed;

    protected override ETaskStatus OnUpdate() =>
        RunningUntil(controller.TurnToward(Maths.Normalize((Position.Value - Transform.Position) with { Y = 0 }), TurnSpeed));
}
