/*
 * Fires when the one hit, the event's last id, is the owner and the weapon matches; an active
 * trigger then lets go after its row's Interval.
 */
using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>When he is hit. Passes himself.</summary>
public sealed class BtOnBeHit : WeaponKindTrigger
{
    public override void OnCreate()
    {
        base.OnCreate();
        Watch(manager => manager.OnBeHitTrigger += triggerOnBeHit, manager => manager.OnBeHitTrigger -= triggerOnBeHit);
    }

    void triggerOnBeHit(uint netId, WeaponType wType, uint beNetId)
    {
        if (beNetId != ownerNetId || !Matches(wType)) return;
        callOnTrigger([ownerNetId]);
        ResetTime();
    }
}
