using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Items;
using static Tavrin.Items.CharEqpItemType;

namespace Tavrin.Battle.Tests.Items;

/// <summary>Does at random what players do with items, sensible or not, and takes what they use up off the totals.</summary>
sealed class RandomPlay(Random random, IDictionary<int, int> totals)
{
    static readonly CharEqpItemType[] GunSlots = [WeaponMain1, WeaponMain2, WeaponAssist];

    public void Act(CharacterNetCore player)
    {
        var inventory = player.ItemNetComp;
        var anyItem = Any(Goods.All().Where(item => item.Transform.Position.Y > -5000 || item.ownerId > 0))!;
        var entry = Any(player.CharDataOwner.bagItemData);
        var worn = Any(player.CharData.eqpItemData.Values);
        var gun = player.Gun(Any(GunSlots));
        switch (random.Next(100))
        {
            case < 40:
                Send("Cmd_PickupItem", anyItem.NetId);
                break;
            case < 48:
                inventory.m_ItemPickSetting[anyItem.ItemId] = random.Next(100);
                inventory.m_AutoAbandon = random.Next(2) == 0;
                Send("Cmd_AutoPickupItem", anyItem.NetId);
                break;
            case < 56 when entry != null:
                Send("Cmd_AbandonItem", entry.NetID, random.Next(1, entry.Count + 2));
                break;
            case < 63 when worn != null:
                Send("Cmd_DropEquipment", worn.EqpType, worn.NetID);
                break;
            case < 74 when gun != null:
                var part = Any(Goods.All().OfType<ItemWeaponSlot>())!;
                var from = player.CharData.GetEqpData<CharEqpItemBase>(part.NetId)?.EqpType ?? None;
                Send("Cmd_SwitchWeaponPart", gun.EqpType, part.NetId, random.Next(2) == 0 ? from : None);
                break;
            case < 78 when gun != null && gun.EqpType != WeaponAssist:
                Send("Cmd_BagSwitchWeapon", gun.EqpType == WeaponMain1 ? WeaponMain2 : WeaponMain1, gun.NetID, gun.EqpType);
                break;
            case < 81 when worn?.IType == ItemType.WeaponSlot:
                inventory.UnEqpSlotToBag(worn.EqpType);
                break;
            case < 84 when gun != null:
                player.SyncNetComp.SwitchWeapon(gun.WeaponIndex);
                break;
            case < 88 when gun?.Bullet > 0:
                totals[BagRules.AmmoIdOf(gun.ItemID)]--;
                TestBattle.Command(inventory, "Cmd_UseAmmo", gun.NetID);
                break;
            case < 91 when gun != null:
                TestBattle.Command(inventory, "Cmd_MagazineOff", gun.NetID);
                break;
            case < 97:
                inventory.ReloadAmmo(random.Next(2) == 0 ? 1 : 100);
                break;
            case 97 when entry?.IType == ItemType.Drug:
                totals[entry.ItemID]--;
                player.SyncNetComp.UsedItem(entry.NetID, -1);
                break;
            case 98 when player.In(Armor) is > 0 and var armour && random.Next(4) == 0:
                totals[armour]--;
                inventory.GetDamageReduction(DamagePart.Body, 10_000, 0);
                break;
            case 99 when random.Next(2) == 0:
                LoseAll(player);
                break;
        }

        void Send(string command, params object[] arguments) => TestBattle.Command(player.SyncNetComp, command, arguments);
    }

    /// <summary>As at his death: the weapons fall, and the bag is emptied into a box.</summary>
    static void LoseAll(CharacterNetCore player)
    {
        foreach (var slot in GunSlots.Append(MeleeWeapon)) player.ItemNetComp.UnEqpWeapon(slot);
        foreach (var entry in player.CharDataOwner.bagItemData) Item.Find<Item>(entry.NetID)!.OnItemDropToBox(entry, player.Transform);
        player.CharDataOwner.RemoveAllBagData();
    }

    T? Any<T>(IEnumerable<T> some) => some.ToArray() is [_, ..] all ? all[random.Next(all.Length)] : default;
}
