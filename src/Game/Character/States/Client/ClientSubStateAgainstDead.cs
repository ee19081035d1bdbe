/*
 * Poses the local player's body as dead and fires the killed cue, then runs the actor's own death
 * handling and announces the death for every character.
 */
using Tavrin.App;
using Tavrin.Combat;
using Tavrin.View;

namespace Tavrin.Character;

/// <summary>A death that a rebirth follows.</summary>
public sealed class ClientSubStateAgainstDead : ClientSubStateDead
{
    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        if (isLocalPlayer)
        {
            Actor.ChangePoseState(eActorState.Dead);
            EventCenter.fire(Events.CLIENT_AUDIO_TRIGGER_EVENT, charCore.NetId, AudioTriggerType.AGAINST_KILLED);
            // Only a grenade that is in the Hold state needs ending here.
            if (Weapons is { CurWeaponType: CurWeaponType.Grenade } && Actor.AgentState == AgentActionFactory.AgentState.Hold) Weapons.DeadThrowOver();
        }
        Actor.OnAgainstDeath();
        AnnounceDeath();
    }
}
