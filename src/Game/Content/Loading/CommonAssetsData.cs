using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>A list of assets that are found by name.</summary>
[Saved]
public sealed class CommonAssetsData : Asset
{
    public string path = "";
    public ECommonAssetType aType = ECommonAssetType.common;
    public List<CommonAssetModel> assetList = [];

    /// <summary>The first one with this name.</summary>
    public Asset? GetRes(string fileName) =>
        assetList.Find(entry => entry.name == fileName) is { } found ? aType == ECommonAssetType.sprite ? found.assetSpt : found.asset : null;
}
