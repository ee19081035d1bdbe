using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>A named entry of <see cref="CommonAssetsData"/>.</summary>
[Saved]
public sealed class CommonAssetModel
{
    public string name = "";
    public Asset? asset;
    public Sprite? assetSpt;
}
