/*
 * Marks, for the local player only, that he has fought once he is alive.
 */
using Tavrin.Net;

namespace Tavrin.Character;

public sealed class ClientStateAlive : ClientStateBase
{
    public override void onEnterState(EStateType oldState)
    {
        base.onEnterState(oldState);
        if (isLocalPlayer) CharacterDataManager.instance?.HasFought = true;
    }
}
