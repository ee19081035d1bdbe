using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Marks the object below which the buildings of a map are laid out.</summary>
public sealed class BuildingGroupBehavior : Component
{
    public BuildingGroupSetting? Setting;
}
