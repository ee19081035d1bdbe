using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Marks the object below which the food tables of a kind of building are laid out.</summary>
public sealed class FoodsTableGroupBehavior : Component
{
    public const string FoodsTableGroupPrefix = "FoodsTable";

    public FoodsTableGroupSetting? Setting;
    public SceneObject? modeObj;
    public RefreshEnable RefreshEnable = RefreshEnable.E;
}
