/*
 * Combines two events: a weapon change records whether the new weapon matches and fires or lets go
 * by that alone, and scope events then switch it while the recorded weapon matches.
 */
using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>While he holds a listed weapon and does not aim.</summary>
public sealed class BtChangeWeaponNoScope : WeaponKindTrigger
{
    bool isAsignWeapon;

    protected override bool TakesAll => false;

    public override void OnCreate()
    {
        base.OnCreate();
        Watch(
            manager => manager.OnChangeWeaponTrigger += onChangeWeaponTrigger,
            manager => manager.OnChangeWeaponTrigger -= onChangeWeaponTrigger);
        Watch(manager => manager.OnOpenScopeTrigger += onOpenScope, manager => manager.OnOpenScopeTrigger -= onOpenScope);
    }

    void onChangeWeaponTrigger(uint netId, WeaponType wType)
    {
        if (netId != ownerNetId) return;
        isAsignWeapon = Matches(wType);
        Follow(isAsignWeapon);
    }

    void onOpenScope(uint netId, WeaponType type, bool isOpen)
    {
        // Negated, since opening the scope must let go and closing it fires again.
        if (netId == ownerNetId && isAsignWeapon && Matches(type)) Follow(!isOpen);
    }
}
