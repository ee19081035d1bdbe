/*
 * Asks for one jump on start, and does not itself wait for the landing.
 */
namespace Tavrin.Ai;

public sealed class AIAction_Jump : AIActionBase
{
    protected override void OnStart()
    {
        base.OnStart();
        actor.Jump();
    }
}
