using System.Numerics;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>Which buttons the tips of an item have, and where the box stands.</summary>
public static class TipsRules
{
    public static bool _CheckBattleBagUsable(ItemUsable usable, eActorState? pose) => usable switch
    {
        ItemUsable.Always => pose is eActorState.Stand or eActorState.Squat or eActorState.Prone,
        ItemUsable.NotSwimming => pose is eActorState.Stand or eActorState.Squat or eActorState.Prone or eActorState.Drive,
        ItemUsable.OnlyDriving => pose is eActorState.Drive,
        _ => false,
    };

    public static bool _CheckNonCombatBagUsable(ItemUsable usable, eActorState? pose) => _CheckBattleBagUsable(usable, pose);

    /// <param name="type">From the item's row in Battle_Bag, as is <paramref name="usable"/>.</param>
    /// <param name="pose">The player's; null without one.</param>
    public static ETipsButtons Buttons(BagItemType kind, BattleItemType type, ItemUsable usable, bool isWorn, eActorState? pose)
    {
        var use = If(_CheckBattleBagUsable(usable, pose), ETipsButtons.Use);
        var equip = If(!isWorn && usable == ItemUsable.Worn, ETipsButtons.Equip);
        return kind switch
        {
            BagItemType.Weapon or BagItemType.MeleeWeapon or BagItemType.Avatar => ETipsButtons.DropAll,
            BagItemType.Grenade => use | ETipsButtons.DropSome | ETipsButtons.DropAll | If(usable == ItemUsable.Worn, ETipsButtons.TakeOff),
            BagItemType.Slot_Properties => use | equip | ETipsButtons.DropAll | If(isWorn, ETipsButtons.TakeOff),
            BagItemType.ItemConfig => ETipsButtons.Use | ETipsButtons.DropSome | ETipsButtons.DropAll,
            BagItemType.Battle_Bag when usable != ItemUsable.CannotBeReplaced => If(!isWorn, use | equip | ETipsButtons.DropSome) | WaysOff(type, isWorn),
            _ => ETipsButtons.None,
        };
    }

    public static ETipsButtons KeepsakeButtons(ItemUsable usable, bool mayBeDropped, eActorState? pose) =>
        If(_CheckNonCombatBagUsable(usable, pose), ETipsButtons.Use) | If(mayBeDropped, ETipsButtons.DropSome | ETipsButtons.DropAll);

    public static bool IsProtection(BattleItemType type) => type is BattleItemType.Armor or BattleItemType.Bag or BattleItemType.Helmet;

    /// <summary>The lower left corner of a box beside its anchor: level with its top or left edge where there is room, and never off the screen.</summary>
    public static Vector2 Place(Vector2 size, Rect anchor, TipsShowType side, Rect screen)
    {
        var levelY = anchor.Max.Y - size.Y > screen.Min.Y ? anchor.Max.Y - size.Y : anchor.Min.Y;
        var levelX = anchor.Min.X + size.X <= screen.Max.X ? anchor.Min.X : anchor.Max.X - size.X;
        Vector2 corner = side switch
        {
            TipsShowType.LEFT => new(anchor.Min.X - size.X, levelY),
            TipsShowType.RIGHT => new(anchor.Max.X, levelY),
            TipsShowType.TOP => new(levelX, anchor.Max.Y),
            _ => new(levelX, anchor.Min.Y - size.Y),
        };
        return Vector2.Max(screen.Min, Vector2.Min(corner, screen.Max - size));
    }

    static ETipsButtons WaysOff(BattleItemType type, bool isWorn)
    {
        if (IsProtection(type)) return isWorn ? ETipsButtons.DropAll : ETipsButtons.TakeOff;
        return If(isWorn, ETipsButtons.TakeOff) | If(!isWorn || type == BattleItemType.Shrup, ETipsButtons.DropAll);
    }

    static ETipsButtons If(bool condition, ETipsButtons buttons) => condition ? buttons : ETipsButtons.None;
}
