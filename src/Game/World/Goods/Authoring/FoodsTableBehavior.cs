using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Marks one food table while a building is laid out.</summary>
public sealed class FoodsTableBehavior : Component
{
    public FoodsTableSetting Setting = new();
    public FoodsTableGroupSetting? GroupSetting;
}
