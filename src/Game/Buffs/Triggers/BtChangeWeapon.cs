/*
 * Passes each weapon change of its owner to Follow, so taking up a matching weapon fires the
 * trigger and taking up any other lets it go.
 */
using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>While he holds a listed weapon.</summary>
public sealed class BtChangeWeapon : WeaponKindTrigger
{
    protected override bool TakesAll => false;

    public override void OnCreate()
    {
        base.OnCreate();
        Watch(
            manager => manager.OnChangeWeaponTrigger += onChangeWeaponTrigger,
            manager => manager.OnChangeWeaponTrigger -= onChangeWeaponTrigger);
    }

    void onChangeWeaponTrigger(uint netId, WeaponType wType)
    {
        if (netId == ownerNetId) Follow(Matches(wType));
    }
}
