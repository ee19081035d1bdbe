using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Where food tables stand in one kind of building.</summary>
[Saved]
public sealed class FoodsTableGroupSetting : BuildingKindSetting
{
    public List<FoodsTableSetting> FoodsTableSettings = [];
}
