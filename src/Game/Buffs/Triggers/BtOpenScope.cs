/*
 * Follows the owner's scope for matching weapons only, so closing the scope of another weapon does
 * not let go.
 */
using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>While he aims.</summary>
public sealed class BtOpenScope : WeaponKindTrigger
{
    public override void OnCreate()
    {
        base.OnCreate();
        Watch(manager => manager.OnOpenScopeTrigger += onOpenScope, manager => manager.OnOpenScopeTrigger -= onOpenScope);
    }

    void onOpenScope(uint netId, WeaponType type, bool isOpen)
    {
        if (netId == ownerNetId && Matches(type)) Follow(isOpen);
    }
}
