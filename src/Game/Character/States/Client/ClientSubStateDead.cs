/*
 * Gives deaths one announcement: first to listeners on the actor, then to all with the network id.
 */
using Tavrin.App;

namespace Tavrin.Character;

/// <summary>What both kinds of death share.</summary>
public abstract class ClientSubStateDead : ClientSubStateBase
{
    protected void AnnounceDeath()
    {
        EventCenter.targetFire(Actor, Events.ON_DEAD);
        EventCenter.fire(Events.ON_CLIENT_PLAYER_DIT, charCore.NetId);
    }
}
