/*
 * Compares the event's first id, here the one hurt, with the owner, and fires without arguments if
 * the weapon matches, whoever caused it.
 */
using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>When a weapon hurts him.</summary>
public sealed class BtOnBeHurt : WeaponKindTrigger
{
    public override void OnCreate()
    {
        base.OnCreate();
        Watch(manager => manager.OnBeHurtTrigger += triggerOnBeHurt, manager => manager.OnBeHurtTrigger -= triggerOnBeHurt);
    }

    void triggerOnBeHurt(uint netId, WeaponType wType, uint causerId)
    {
        if (netId == ownerNetId && Matches(wType)) callOnTrigger(null);
    }
}
