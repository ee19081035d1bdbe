/*
 * Fires on the long-sprint event and lets go at the planned release or at the owner's first-attack
 * event, whichever comes first. A further sprint event replaces the plan.
 */
using Tavrin.App;

namespace Tavrin.Buffs;

/// <summary>After a long sprint, until his first hit or until the milliseconds of its argument after the sprint.</summary>
public sealed class BtOnSprintFiveSecond : BufferTriggerBase
{
    int triggerTime;

    public override void OnCreate()
    {
        if (triggerArgs is [var time]) triggerTime = BuffValues.Whole(time);
        listeners.Add(Events.BUFFER_ON_FIRST_ATTACK_PEOPLE, firstAttackExit);
        Watch(
            manager => manager.OnSprintFiveSecondTrigger += triggerOnSprintFiveSecond,
            manager => manager.OnSprintFiveSecondTrigger -= triggerOnSprintFiveSecond);
    }

    void triggerOnSprintFiveSecond(uint netId)
    {
        if (netId != ownerNetId) return;
        callOnTrigger(null);
        // Without an argument the time stays 0, and no release is planned.
        if (triggerTime != 0) ReleaseAfter(triggerTime);
    }

    void firstAttackExit(uint netID)
    {
        if (netID == ownerNetId) callActiveDeUnTrigger();
    }

    void callActiveDeUnTrigger()
    {
        // Otherwise the planned release would still come and let go a second time.
        CancelRelease();
        callDeUnTrigger(null);
    }
}
