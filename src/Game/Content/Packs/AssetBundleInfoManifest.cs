namespace Tavrin.Content;

/// <summary>The asset index: which pack holds which asset.</summary>
public sealed class AssetBundleInfoManifest
{
    public AssetBundleInfo[]? assetBundleInfoList;
}
