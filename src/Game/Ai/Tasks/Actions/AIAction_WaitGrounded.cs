/*
 * Keeps running until the bot's own character is on the ground, with no time limit.
 */
using Tavrin.Engine;

namespace Tavrin.Ai;

public sealed class AIAction_WaitGrounded : AIActionBase
{
    protected override ETaskStatus OnUpdate() => RunningUntil(actor.IsGrounded);
}
