/*
 * Fires without arguments when the killer is the owner and the weapon matches; the id of the one
 * killed is not passed on.
 */
using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>When he kills.</summary>
public sealed class BtOnKill : WeaponKindTrigger
{
    public override void OnCreate()
    {
        base.OnCreate();
        Watch(manager => manager.OnKillTrigger += triggerOnKill, manager => manager.OnKillTrigger -= triggerOnKill);
    }

    void triggerOnKill(uint netId, WeaponType wType, uint beKillId)
    {
        if (netId == ownerNetId && Matches(wType)) callOnTrigger(null);
    }
}
