/*
 * Waits for DrawTime and then finishes; the exit settles who gets the sword. On success his melee
 * weapon is taken off and the sword picked up. On failure, as after a disconnect, the sword
 * belongs to nobody again. If it can no longer be found, neither happens.
 */
using Tavrin.Items;

namespace Tavrin.Character;

/// <summary>Pulling the energy sword out of the ground. It is his meanwhile, so that nobody else begins.</summary>
public sealed class ServerSubStateDraw : ServerTimedSubState
{
    /// <summary>
    /// Seconds. Has to be set before the sub-state is entered, since the timer reads it there.
    /// </summary>
    public float DrawTime;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        After(DrawTime, Finish);
    }

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        if (Item.Find<Item>(charCore.StateComp.EnergySwordId) is not { } sword) return;
        if (!SubStateIsSuccess)
        {
            sword.ownerId = Item.Nobody;
            return;
        }
        charCore.ItemNetComp.UnEqpWeapon(CharEqpItemType.MeleeWeapon);
        charCore.ItemNetComp.Server_PickupWeapon(sword, BagNoWeaponType.NO_WEAPON);
    }

    public override void onCharacterDisconnect() => Cancel();
}
