/*
 * Holds when the target is within Degrees of the bot's forward. The offset loses its height first,
 * so a target on a roof counts by its direction on the ground.
 */
using Tavrin.Engine;

namespace Tavrin.Ai;

public sealed class AIConditional_IsFacing : ConditionalTask
{
    public SharedActor Actor = new();
    public float Degrees = 10;

    protected override bool Holds() =>
        Actor.Present is { } target && Maths.Angle(Transform.Forward, (target.Transform.Position - Transform.Position) with { Y = 0 }) <= Degrees;
}
