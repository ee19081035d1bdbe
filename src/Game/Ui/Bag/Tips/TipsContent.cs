/*
 * Gathers the texts, quality and buttons of the tips for one item as an immutable record, which
 * TipsBox then shows. Of starts with the name and type, sends non-combat items to OfKeepsake, and
 * for the others lets the kind of item choose the table that fills in the rest. TipsRules decides
 * on the buttons, from the item's type and use, whether it is worn, and the player's pose.
 */
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>What the tips say of an item, from its tables.</summary>
sealed record TipsContent(string Name, string Type)
{
    const int WeightText = 84, KeepsakeText = 909, MaterialText = 1221;
    const int DropText = 83, TakeOffAndDropText = 88, DropAllText = 6950;
    /// <summary>Values of the column Type of NonCombatBag.</summary>
    const int Keepsake = 1001, Material = 1002;

    public string Description { get; init; } = "";
    public string Weight { get; init; } = "";
    public int Quality { get; init; }
    public ETipsButtons Buttons { get; init; }
    /// <summary>
    /// A text id, not the text itself; TipsBox looks it up. Kinds that set none, such as guns and
    /// parts, keep this default.
    /// </summary>
    public int DropCaption { get; init; } = DropText;

    public static TipsContent Of(BagInfo item, bool isWorn, eActorState? pose)
    {
        var id = item.itemID;
        var type = Configs.BattleItemRefresh.TryGetValue(id, out var goods) ? TextOf(goods.SubTypeKey, goods.SubType) : "";
        var content = new TipsContent(item.BaseData()?.Name ?? "", type);
        if (item.itemType == ItemType.UnCombat) return content.OfKeepsake(id, pose);

        var kind = BagItems._GetItemTypeByID(id);
        var row = Configs.Battle_Bag.GetValueOrDefault(id);
        var bagType = (BattleItemType)(row?.Type ?? 0);
        // Without a row in Battle_Bag, type and use go in as 0, and the kind still counts.
        content = content with { Buttons = TipsRules.Buttons(kind, bagType, (ItemUsable)(row?.Usable ?? 0), isWorn, pose) };
        // Adds what Battle_Bag says of the item. Grenades, parts and bag goods build on this,
        // while guns, melee weapons and materials build on content and so show no weight.
        var carried = row == null ? content : content with { Description = TextOf(row.DescribeKey, row.Describe), Weight = WeightOf(row.Weight) };
        // Each arm also needs its table row. A known kind whose id is missing there ends in the
        // last arm, with name and type but no buttons.
        return kind switch
        {
            BagItemType.Weapon when Configs.Weapon.TryGetValue(id, out var gun) =>
                content with { Description = TextOf(gun.DescribeKey, gun.Describe), Quality = gun.Quality },
            BagItemType.MeleeWeapon when Configs.MeleeWeapon.TryGetValue(id, out var melee) => content with { Quality = melee.Quality },
            BagItemType.Grenade when Configs.Grenade.TryGetValue(id, out var grenade) => carried with { Quality = grenade.Quality, DropCaption = DropAllText },
            BagItemType.Slot_Properties when Configs.Slot_Properties.TryGetValue(id, out var part) => carried with { Quality = part.Quality },
            BagItemType.Battle_Bag when row != null =>
                carried with { Quality = row.Quality, DropCaption = TipsRules.IsProtection(bagType) ? TakeOffAndDropText : DropAllText },
            BagItemType.ItemConfig when Configs.ItemConfig.TryGetValue(id, out var material) => content with { Quality = material.Quality, DropCaption = DropAllText },
            BagItemType.Avatar when Configs.Avatar.TryGetValue(id, out var clothes) => content.OfClothes(clothes),
            _ => content with { Buttons = ETipsButtons.None },
        };
    }

    /// <summary>
    /// Key 0 means that the table holds the text itself. Unescape turns a written \n into a line
    /// break, and throws on a malformed escape such as a lone backslash at the end.
    /// </summary>
    static string TextOf(int key, string plain) => System.Text.RegularExpressions.Regex.Unescape(key != 0 ? LanguageUtil.GetLanguageByKey(key) : plain);

    /// <summary>
    /// The invariant culture keeps the decimal point, so 1.5 does not become 1,5 on some systems.
    /// </summary>
    static string WeightOf(float weight) => FormattableString.Invariant($"{LanguageUtil.GetDescTextByKey(WeightText)}{weight}");

    /// <summary>
    /// Without a row it returns the bare name and type, and Buttons stays None. Types other than
    /// the two named ones keep the type text found by Of.
    /// </summary>
    TipsContent OfKeepsake(int id, eActorState? pose) => !Configs.NonCombatBag.TryGetValue(id, out var row) ? this : this with
    {
        Type = row.Type is Keepsake or Material ? LanguageUtil.GetDescTextByKey(row.Type == Keepsake ? KeepsakeText : MaterialText) : Type,
        Description = TextOf(row.DescribeKey, row.Describe),
        Weight = WeightOf(ItemConfigUtils.GetItemWeight(id)),
        Quality = row.Quality,
        Buttons = TipsRules.KeepsakeButtons((ItemUsable)row.Usable, mayBeDropped: row.DiscardLimit != 0, pose),
    };

    /// <summary>
    /// The buttons worked out in Of survive only while clothes may be dropped.
    /// </summary>
    TipsContent OfClothes(Configs.AvatarItem row) => this with
    {
        Type = BagModel.Instance.GetAvatarTypeDesc(row.Part),
        Description = TextOf(row.IntroduceKey, row.Introduce),
        Quality = row.Quality,
        Buttons = BagUI.MayDropClothes ? Buttons : ETipsButtons.None,
    };
}
