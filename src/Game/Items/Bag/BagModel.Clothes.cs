using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;

namespace Tavrin.Items;

// The clothes page: the player's presets, and what a piece that he picks up would replace.
public sealed partial class BagModel
{
    /// <summary>The text of the first part type; those of the others follow.</summary>
    const int FirstPartTypeText = 65;
    const int FirstSex = 1;

    readonly List<BagInfo> _ClothesList = [];
    /// <summary>For each part of the body, the default piece of the first sex, then that of the other.</summary>
    public readonly Dictionary<AvatarPartType, List<int>> defaultAvatarDic = [];

    CharacterData? GetClothesData() => Player?.CharData;

    public int GetClothesUseIndex() => GetClothesData()?.curUseIndex ?? 0;

    public int GetPlayerSex() => GetClothesData()?.curSex ?? FirstSex;

    /// <summary>A copy of a preset's avatar ids.</summary>
    public List<int>? GetAvatartProjectListByIndex(int preset) =>
        GetClothesData()?.avatartProjectDic.GetValueOrDefault(preset) is { } ids ? [.. ids] : null;

    /// <summary>The clothes that were picked up into a preset: the list itself.</summary>
    public List<ClothesItemData>? GetAvatartItemListByIndex(int preset) => GetClothesData()?.avatartProjectItemDic.GetValueOrDefault(preset);

    public Dictionary<int, int>? GetAvatartLockDic() => GetClothesData()?.avatartProjectLockDic.ToDictionary();

    public Dictionary<int, List<int>>? GetAvatartProjectDic() =>
        GetClothesData()?.avatartProjectDic.ToDictionary(preset => preset.Key, preset => preset.Value.ToList());

    public Dictionary<int, List<ClothesItemData>> GetAvatartProjectItemDic() =>
        GetClothesData()?.avatartProjectItemDic.ToDictionary(preset => preset.Key, preset => preset.Value.ToList()) ?? [];

    /// <summary>The row of what a preset has on a part of the body, unless that is a default piece.</summary>
    public BagInfo? GetAvatartPartInfo(int preset, AvatarPartType type)
    {
        foreach (var id in GetAvatartProjectListByIndex(preset) ?? [])
            if (PartOf(id) == type && !CheckAvatarShow(type, id)) return ClothesRow(id, netId: 0);
        return PickedUpFor(preset, type) is { } picked ? ClothesRow(picked.ConfigId, picked.NetId) : null;
    }

    /// <summary>Whether a piece is a default of either sex.</summary>
    public bool CheckAvatarShow(AvatarPartType type, int avatarId) => defaultAvatarDic.TryGetValue(type, out var ids) && ids.Contains(avatarId);

    public int GetDefaultPartAvatarID(AvatarPartType type) => defaultAvatarDic.GetValueOrDefault(type).GetIndex(GetPlayerSex() == FirstSex ? 0 : 1);

    public string GetAvatarTypeDesc(int type) =>
        type is >= 0 and < (int)AvatarPartType.count ? LanguageUtil.GetDescTextByKey(FirstPartTypeText + type) : "";

    /// <summary>Asks for clothes on the ground to be put on, and names what they replace in the preset in use.</summary>
    public void PickClothesItem(uint netId)
    {
        if (Item.Find<Item>(netId) is not { } item) return;
        var (replaced, namedBy) = PartOf(item.ItemId) is { } type ? WornOn(type) : default;
        EventCenter.fire(Events.BAG_PICK_UP_CLOTHES_ITEM, netId, replaced, namedBy);
    }

    public List<BagInfo> GetClothesInfoList() => _ClothesList;

    public void AddClothesInfo(BagInfo info) => AddClothesInfoList([info]);

    void AddClothesInfoList(List<BagInfo> rows)
    {
        _ClothesList.AddRange(rows);
        EventCenter.fire(Events.CLOTHES_LIST_UPDATE);
    }

    public void RemoveClothesInfo(BagInfo info)
    {
        if (_ClothesList.Remove(info)) EventCenter.fire(Events.CLOTHES_LIST_UPDATE);
    }

    static AvatarPartType? PartOf(int avatarId) => (AvatarPartType?)Configs.Avatar.GetValueOrDefault(avatarId)?.Part;

    static BagInfo ClothesRow(int avatarId, uint netId)
    {
        var row = Configs.Avatar[avatarId];
        return new BagInfo { itemID = avatarId, netID = netId, itemNum = 1, itemName = ItemConfigUtils.DisplayName(row.NameKey, row.Name), itemType = ItemType.Clothes };
    }

    ClothesItemData? PickedUpFor(int preset, AvatarPartType type) => GetAvatartItemListByIndex(preset)?.Find(piece => PartOf(piece.ConfigId) == type);

    (uint Id, ClothesAbandonType NamedBy) WornOn(AvatarPartType type)
    {
        var preset = GetClothesUseIndex();
        foreach (var id in GetAvatartProjectListByIndex(preset) ?? [])
            if (PartOf(id) == type) return ((uint)id, ClothesAbandonType.ItemID);
        return PickedUpFor(preset, type) is { } picked ? (picked.NetId, ClothesAbandonType.NetID) : default;
    }
}
