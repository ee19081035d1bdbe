/*
 * Matches the rescuer, not the rescued, and calls the callbacks itself, because Follow passes no
 * arguments and the firing must carry the mate's id.
 */
namespace Tavrin.Buffs;

/// <summary>While he rescues a mate. Passes the mate.</summary>
public sealed class BtOnRescueState : BufferTriggerBase
{
    public override void OnCreate() =>
        Watch(manager => manager.OnRescueTrigger += triggerOnRescueState, manager => manager.OnRescueTrigger -= triggerOnRescueState);

    void triggerOnRescueState(uint executeId, uint executedId, bool state)
    {
        if (executeId != ownerNetId) return;
        if (state) callOnTrigger([executedId]);
        else callDeUnTrigger(null);
    }
}
