using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Where goods lie in one kind of building.</summary>
[Saved]
public sealed class GoodsGourpSetting : HotZoneKindSetting
{
    public List<GoodsSetting> GoodsSettings = [];
}
