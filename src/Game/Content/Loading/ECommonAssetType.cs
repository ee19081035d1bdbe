/*
 * Picks the field that CommonAssetsData.GetRes returns: assetSpt for sprite, otherwise asset.
 */
namespace Tavrin.Content;

public enum ECommonAssetType { common = 1, sprite = 2 }
