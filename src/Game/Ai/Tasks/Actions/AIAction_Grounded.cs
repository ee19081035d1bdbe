/*
 * Succeeds for a character that is present and on the ground; nobody counts as not grounded.
 */
using Tavrin.Engine;

namespace Tavrin.Ai;

public sealed class AIAction_Grounded : BehaviourTask
{
    public SharedActor Actor = new();

    protected override ETaskStatus OnUpdate() => SuccessIf(Actor.Present is { IsGrounded: true });
}
