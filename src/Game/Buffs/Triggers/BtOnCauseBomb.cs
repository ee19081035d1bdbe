/*
 * Waits for an event that names its owner, and fires if the weapon matches or, whatever the weapon
 * is, if isBombCarBoo is set.
 */
using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>When he blows something up. Nothing reports that.</summary>
public sealed class BtOnCauseBomb : WeaponKindTrigger
{
    public override void OnCreate()
    {
        base.OnCreate();
        Watch(manager => manager.OnCauseBombTrigger += triggerOnCauseBomb, manager => manager.OnCauseBombTrigger -= triggerOnCauseBomb);
    }

    void triggerOnCauseBomb(uint netId, WeaponType wType, bool isBombCarBoo)
    {
        if (netId == ownerNetId && (isBombCarBoo || Matches(wType))) callOnTrigger(null);
    }
}
