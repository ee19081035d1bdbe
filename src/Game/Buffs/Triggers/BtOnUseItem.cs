/*
 * Fires when the owner begins to use a matching item; his other item events, such as a success or
 * another item type, let go.
 */
using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>While he is using an item.</summary>
public sealed class BtOnUseItem : ItemTrigger
{
    public override void OnCreate()
    {
        base.OnCreate();
        Watch(manager => manager.OnUseItemTrigger += triggerOnUseItem, manager => manager.OnUseItemTrigger -= triggerOnUseItem);
    }

    void triggerOnUseItem(uint netId, BattleItemType iType, bool isOnUseItem, bool isSuccess)
    {
        if (netId == ownerNetId) Follow(Matches(iType) && isOnUseItem && !isSuccess);
    }
}
