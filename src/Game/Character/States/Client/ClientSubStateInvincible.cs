/*
 * Entry sets the character idle, revives it through OnReborn, stands it up, and then adds a rim
 * light and a shield effect, both of which exit takes off again. Nothing here times the
 * protection; it lasts until another sub-state is entered.
 */
using Tavrin.App;

namespace Tavrin.Character;

/// <summary>Shows the protected moments after a rebirth.</summary>
public sealed class ClientSubStateInvincible : ClientSubStateBase
{
    PooledEffect? shield;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        Actor.AgentState = AgentActionFactory.AgentState.Idle;
        Actor.OnReborn();
        StandUp();
        Actor.SetRenderRim(true);
        shield = new PooledEffect(BATTLE_RES_NAME.RES_FX_INVINCIBLE);
        shield.LoadAt(Actor.Transform);
    }

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        Actor.SetRenderRim(false);
        shield?.Remove();
        shield = null;
    }
}
