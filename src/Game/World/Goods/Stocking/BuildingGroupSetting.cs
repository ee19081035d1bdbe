using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>The buildings of a map.</summary>
[Saved]
public sealed class BuildingGroupSetting : Asset
{
    public List<BuildingSetting> BuildingSettings = [];
}
