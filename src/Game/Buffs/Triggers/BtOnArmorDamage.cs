/*
 * Fires without arguments when the armour event names its owner and an item type that matches. The
 * event tells of a moment, so nothing here lets go.
 */
using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>When his helmet or armour takes a hit and holds.</summary>
public sealed class BtOnArmorDamage : ItemTrigger
{
    public override void OnCreate()
    {
        base.OnCreate();
        Watch(
            manager => manager.OnArmorDamageTrigger += triggerOnArmorDamage,
            manager => manager.OnArmorDamageTrigger -= triggerOnArmorDamage);
    }

    void triggerOnArmorDamage(uint netId, BattleItemType iType)
    {
        if (netId == ownerNetId && Matches(iType)) callOnTrigger(null);
    }
}
