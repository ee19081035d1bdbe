/*
 * Serves both sides of a hit from one event. The attacker is tested first, so an owner who hits
 * himself fires it once, with his own id twice.
 */
using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>When he hits or is hit. Passes himself, then the other.</summary>
public sealed class BtOnHitOrBeHit : WeaponKindTrigger
{
    public override void OnCreate()
    {
        base.OnCreate();
        Watch(manager => manager.OnHitOrBeHitTrigger += triggerOnHitOrBeHit, manager => manager.OnHitOrBeHitTrigger -= triggerOnHitOrBeHit);
    }

    void triggerOnHitOrBeHit(uint netId, WeaponType wType, uint beNetId)
    {
        if (!Matches(wType)) return;
        if (netId == ownerNetId) callOnTrigger([ownerNetId, beNetId]);
        else if (beNetId == ownerNetId) callOnTrigger([ownerNetId, netId]);
    }
}
