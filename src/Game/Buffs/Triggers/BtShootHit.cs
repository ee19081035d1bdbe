/*
 * Fires with the victim's id when the owner hits with a matching weapon; for an active trigger
 * each hit plans the release anew, by the row's Interval.
 */
using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>When he hits somebody. Passes the victim.</summary>
public sealed class BtShootHit : WeaponKindTrigger
{
    public override void OnCreate()
    {
        base.OnCreate();
        Watch(manager => manager.OnHitOtherTrigger += onHitOtherTrigger, manager => manager.OnHitOtherTrigger -= onHitOtherTrigger);
    }

    void onHitOtherTrigger(uint netId, WeaponType wType, uint beNetId)
    {
        if (netId != ownerNetId || !Matches(wType)) return;
        callOnTrigger([beNetId]);
        ResetTime();
    }
}
