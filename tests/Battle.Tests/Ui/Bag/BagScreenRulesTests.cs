/*
 * Pins down the rules behind the bag screen: what a drag does, which buttons the tips offer, where
 * the tips stand and how entries are sorted. The rules are called directly with plain values and
 * need no battle or open screen, so a row in a table is enough to describe a case.
 */
using System.Numerics;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Ui;
using static Tavrin.Ui.BagDragCheckType;
using static Tavrin.Ui.ETipsButtons;

namespace Tavrin.Battle.Tests;

public sealed class BagScreenRulesTests
{
    const BagItemType Gun = BagItemType.Weapon, Part = BagItemType.Slot_Properties, Goods = BagItemType.Battle_Bag;

    /// <summary>
    /// The origin can change the meaning of the same drop: a Shrup dropped on the weapons is worn
    /// if it comes from the bag but only picked up if it comes from the ground. Dropping something
    /// back where it came from does nothing, as with a part returned to its own gun. Rows without a
    /// last value have no particular item type.
    /// </summary>
    [Theory]
    [InlineData(NearScroll, Goods, EDropArea.NearList, EDropAction.None)]
    [InlineData(NearScroll, Goods, EDropArea.Abandon, EDropAction.None)]
    [InlineData(NearScroll, Goods, EDropArea.BagList, EDropAction.PickUp)]
    [InlineData(NearScroll, Goods, EDropArea.Weapons, EDropAction.PickUp)]
    [InlineData(NearScroll, Gun, EDropArea.AssistantGun, EDropAction.TakeGun)]
    [InlineData(NearScroll, BagItemType.MeleeWeapon, EDropArea.MainGun, EDropAction.TakeMelee)]
    [InlineData(BagScroll, Goods, EDropArea.NearList, EDropAction.Abandon)]
    [InlineData(BagScroll, Part, EDropArea.Melee, EDropAction.None)]
    [InlineData(ReserveWeapon, Gun, EDropArea.MainGun, EDropAction.TakeGun)]
    [InlineData(ReserveWeapon, Gun, EDropArea.ReserveGun, EDropAction.None)]
    [InlineData(AssistantWeapon, Gun, EDropArea.MainGun, EDropAction.None)]
    [InlineData(MainWeapon, Gun, EDropArea.BagList, EDropAction.Abandon)]
    [InlineData(MainParts, Part, EDropArea.AssistantGun, EDropAction.FitPart)]
    [InlineData(MainParts, Part, EDropArea.MainGun, EDropAction.None)]
    [InlineData(MainParts, Part, EDropArea.BagList, EDropAction.TakeOff)]
    [InlineData(Head, Goods, EDropArea.BagList, EDropAction.None)]
    [InlineData(ClothesScroll, BagItemType.Avatar, EDropArea.Abandon, EDropAction.None, ItemType.Clothes)]
    [InlineData(ClothesParts, BagItemType.Avatar, EDropArea.Abandon, EDropAction.Abandon, ItemType.Clothes)]
    [InlineData(BagScroll, Goods, EDropArea.Weapons, EDropAction.WearSpecial, ItemType.Shrup)]
    [InlineData(NearScroll, Goods, EDropArea.Weapons, EDropAction.PickUp, ItemType.Shrup)]
    [InlineData(SPECIAL, Goods, EDropArea.BagList, EDropAction.TakeOff, ItemType.Shrup)]
    public void A_drag_means_what_its_origin_its_item_and_its_end_say(BagDragCheckType origin, BagItemType kind, EDropArea area, EDropAction action, ItemType type = ItemType.None) =>
        Assert.Equal(action, DropRules.Resolve(origin, kind, type, area));

    /// <summary>
    /// The buttons are compared as one set of flags, so a superfluous button fails a row just as a
    /// missing one does. Swimming takes away Use but leaves both ways of dropping, and an item that
    /// cannot be replaced offers no button.
    /// </summary>
    [Theory]
    [InlineData(Goods, BattleItemType.Drug, ItemUsable.Always, false, Use | DropSome | DropAll)]
    [InlineData(Goods, BattleItemType.Drug, ItemUsable.Always, false, DropSome | DropAll, eActorState.Swimming)]
    [InlineData(Goods, BattleItemType.Helmet, ItemUsable.Worn, true, DropAll)]
    [InlineData(Goods, BattleItemType.Helmet, ItemUsable.Never, false, DropSome | TakeOff)]
    [InlineData(Goods, BattleItemType.Shrup, ItemUsable.Worn, true, TakeOff | DropAll)]
    [InlineData(Goods, BattleItemType.Shrup, ItemUsable.CannotBeReplaced, false, ETipsButtons.None)]
    [InlineData(Part, BattleItemType.None, ItemUsable.Worn, false, Equip | DropAll)]
    [InlineData(Part, BattleItemType.None, ItemUsable.Worn, true, TakeOff | DropAll)]
    [InlineData(Gun, BattleItemType.None, ItemUsable.Never, true, DropAll)]
    public void Tips_offer_what_can_be_done(BagItemType kind, BattleItemType type, ItemUsable usable, bool isWorn, ETipsButtons buttons, eActorState pose = eActorState.Stand) =>
        Assert.Equal(buttons, TipsRules.Buttons(kind, type, usable, isWorn, pose));

    /// <summary>
    /// The tips measure 300 by 400, the anchor 100 by 100 and the screen 1000 by 1000. On the left,
    /// x is 500 - 300 = 200 and the tops align at 900, so y is 500; with the anchor at 50 that
    /// would reach below the screen, and the bottoms align instead. Below an anchor at 850 the
    /// right edges align, 950 - 300 = 650. On the right there is no room, so x is held at 1000 -
    /// 300 = 700.
    /// </summary>
    [Theory]
    [InlineData(TipsShowType.LEFT, 500, 800, 200, 500)]
    [InlineData(TipsShowType.LEFT, 500, 50, 200, 50)]
    [InlineData(TipsShowType.BOTTOM, 0, 800, 0, 400)]
    [InlineData(TipsShowType.BOTTOM, 850, 800, 650, 400)]
    [InlineData(TipsShowType.RIGHT, 850, 800, 700, 500)]
    public void Tips_stand_beside_their_anchor_and_on_the_screen(TipsShowType side, float anchorX, float anchorY, float x, float y)
    {
        var anchor = new Rect(new Vector2(anchorX, anchorY), new Vector2(100));
        Assert.Equal(new Vector2(x, y), TipsRules.Place(new(300, 400), anchor, side, new Rect(Vector2.Zero, new Vector2(1000))));
    }

    /// <summary>
    /// Entries 1 and 2 have equal priority and must keep their order, which List.Sort does not
    /// guarantee. The UnCombat entries come last although their numbers, 5 and 3, are larger than
    /// 2, and among themselves the higher number goes first.
    /// </summary>
    [Fact]
    public void Keepsakes_have_an_order_of_their_own_and_equal_entries_keep_theirs()
    {
        List<BagInfo> entries =
        [
            new() { itemID = 4, itemType = ItemType.UnCombat, nonCombanPriority = 3 },
            new() { itemID = 1, priority = 2 },
            new() { itemID = 3, itemType = ItemType.UnCombat, nonCombanPriority = 5 },
            new() { itemID = 2, priority = 2 },
        ];
        BagOrder.Sort(entries);
        Assert.Equal([1, 2, 3, 4], entries.Select(static entry => entry.itemID));
    }
}
