using Tavrin.Config;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>What the tables say of a row of the bag screen.</summary>
static class BagItems
{
    const int IdsPerKind = 100_000;

    /// <summary>As the model's, but an unknown id is no error.</summary>
    public static BagItemType _GetItemTypeByID(int itemID) =>
        Configs.ItemIdx.ContainsKey(itemID / IdsPerKind) ? BagModel.Instance.GetItemTypeByID(itemID) : BagItemType.none;

    public static ItemBaseData? BaseData(this BagInfo item) =>
        item.itemType == ItemType.Clothes ? ItemConfigUtils.GetItemAvatarBaseData(item.itemID) : ItemConfigUtils.GetItemBaseData(item.itemID);

    public static string IconPath(this BagInfo item, ItemBaseData data) => item.itemType switch
    {
        ItemType.Clothes => HudPictures.Path("avatarIcon", data.Icon),
        ItemType.UnCombat when Configs.NonCombatBag.TryGetValue(item.itemID, out var keepsake) => keepsake.Icon,
        _ => HudPictures.Item(data.Icon),
    };

    /// <summary>A special item that the player can neither put on nor take off himself.</summary>
    public static bool IsBound(this BagInfo item) => (ItemUsable?)Configs.Battle_Bag.GetValueOrDefault(item.itemID)?.Usable == ItemUsable.CannotBeReplaced;

    /// <summary>The model gives a row to the next item when this one leaves the bag; a drag may outlast that.</summary>
    public static BagInfo Copy(this BagInfo item) =>
        new() { itemID = item.itemID, netID = item.netID, itemNum = item.itemNum, itemType = item.itemType, EqpItemType = item.EqpItemType };
}
