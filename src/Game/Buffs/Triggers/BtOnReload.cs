/*
 * Fires when the owner begins to reload a matching weapon and lets go when the reload ends; events
 * for other weapons change nothing.
 */
using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>While he reloads.</summary>
public sealed class BtOnReload : WeaponKindTrigger
{
    public override void OnCreate()
    {
        base.OnCreate();
        Watch(manager => manager.OnReloadTrigger += onReload, manager => manager.OnReloadTrigger -= onReload);
    }

    void onReload(uint netId, WeaponType type, bool isBegin)
    {
        if (netId == ownerNetId && Matches(type)) Follow(isBegin);
    }
}
