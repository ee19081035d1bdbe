using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>The models of the goods on a map, so that a client can fill its pools before it meets them.</summary>
[Saved]
public sealed class SceneGoodsPreloadSetting : Asset
{
    public List<GoodsPreloadSetting> GoodsPreloadSettings = [];
}
