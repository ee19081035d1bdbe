/*
 * Fills one row of a loot list with an item's quality, icon, name, count, description and ban
 * mark. Render writes what all kinds share, then DescribeKind picks the config table by the item's
 * kind and hands its text to Describe. Describe may blank the count, so Render has to write it
 * first.
 */
using System.Text.RegularExpressions;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>What a row of either loot list shows of an item.</summary>
sealed class LootRow(SceneObject row)
{
    // Values of the column Type of Battle_Bag.
    const int Ammunition = 8, EnergyDrink = 9, Medicine = 10, Food = 13;

    readonly SceneObject _Hight = row.Node("Hight"), _IconHight = row.Node("IconHight"), _BanImg = row.Node("Ban"), quality = row.Node("Quality"), cursor = row.Node("Cursor");
    readonly Image _Icon = row.Node<Image>("Icon");
    readonly Text _Name = row.Node<Text>("Name"), _Desc = row.Node<Text>("Name/Desc"), _Num = row.Node<Text>("Num");

    public bool HasCursor
    {
        set => cursor.Active = value;
    }

    /// <param name="countsFood">The ground's list tells how much food there is, a box's does not.</param>
    public void Render(BagInfo info, bool countsFood)
    {
        _Hight.Active = _IconHight.Active = BagModel.Instance.CheckBagInfoCouldUse(info);
        // An item without a row in BattleItemRefresh counts as quality 0.
        quality.ShowOnlyChild(Configs.BattleItemRefresh.GetValueOrDefault(info.itemID)?.Quality ?? 0);
        var isClothes = info.itemType == ItemType.Clothes;
        // Clothes are looked up as avatars first and fall back to the base data; other types go
        // straight to the base data.
        var data = (isClothes ? ItemConfigUtils.GetItemAvatarBaseData(info.itemID) : null) ?? ItemConfigUtils.GetItemBaseData(info.itemID);
        if (data == null) return;
        _Name.Value = data.Name;
        _Num.Value = $"{info.itemNum}";
        // An UnCombat item takes its icon and text from NonCombatBag instead. DescribeKind still
        // runs after it, and a case that matches there writes over this text.
        if (info.itemType != ItemType.UnCombat) _Icon.ShowAsync(isClothes ? HudPictures.Path("avatarIcon", data.Icon) : HudPictures.Item(data.Icon));
        else if (Configs.NonCombatBag.TryGetValue(info.itemID, out var keepsake))
        {
            _Icon.ShowAsync(keepsake.Icon);
            Describe(LanguageUtil.GetDescTextByKey(keepsake.DescribeKey), isCounted: true);
        }
        DescribeKind(info, countsFood);
    }

    void DescribeKind(BagInfo info, bool countsFood)
    {
        var id = info.itemID;
        // A case needs the id in its own table, too. If none matches, the count from Render stays.
        switch (BagModel.Instance.GetItemTypeByID(id))
        {
            case BagItemType.Weapon when Configs.Weapon.TryGetValue(id, out var gun):
                Describe(TextOf(gun.DescribeKey), isCounted: false);
                break;
            case BagItemType.MeleeWeapon when Configs.MeleeWeapon.TryGetValue(id, out var melee):
                Describe(TextOf(melee.DescribeKey), isCounted: false);
                break;
            case BagItemType.Grenade when Configs.Grenade.TryGetValue(id, out var grenade):
                Describe(TextOf(grenade.DescribeKey), isCounted: true);
                break;
            case BagItemType.Slot_Properties when Configs.Slot_Properties.ContainsKey(id):
                // The text comes from Battle_Bag; Slot_Properties only confirms the id.
                var description = Configs.Battle_Bag.TryGetValue(id, out var part) ? TextOf(part.DescribeKey) : _Desc.Value;
                Describe(description, isCounted: false, isBanned: !BagModel.Instance.CheckBagSlotInfoUseBoo(info));
                break;
            case BagItemType.Battle_Bag when Configs.Battle_Bag.TryGetValue(id, out var item):
                // Three pieces of food show "3" on the ground and no number in a box; ammunition
                // shows its number in both.
                var isCounted = item.Type is Ammunition or EnergyDrink or Medicine || (countsFood && item.Type == Food);
                Describe(TextOf(item.DescribeKey), isCounted, isBanned: item.Type == Ammunition && !BagModel.Instance.CheckBagSlotInfoUseBoo(info));
                break;
            case BagItemType.ItemConfig when Configs.ItemConfig.TryGetValue(id, out var material):
                Describe(TextOf(material.DescriptionKey), isCounted: true);
                break;
            case BagItemType.Avatar when Configs.Avatar.TryGetValue(id, out var clothes):
                // Key 0 means that the row holds the text itself, which is shown without
                // unescaping.
                Describe(clothes.IntroduceKey != 0 ? TextOf(clothes.IntroduceKey) : clothes.Introduce, isCounted: false);
                break;
        }
    }

    void Describe(string description, bool isCounted, bool isBanned = false)
    {
        _Desc.SetShortened(description);
        // Written on each call, so that a reused row drops the mark of the item before.
        _BanImg.Active = isBanned;
        if (!isCounted) _Num.Value = "";
    }

    /// <summary>
    /// Turns a backslash and an n in the text into a line break. A malformed escape throws an
    /// ArgumentException.
    /// </summary>
    static string TextOf(int key) => Regex.Unescape(LanguageUtil.GetLanguageByKey(key));
}
