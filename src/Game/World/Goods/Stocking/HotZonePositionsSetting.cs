using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>The places of a map of which one becomes the hot zone.</summary>
[Saved]
public sealed class HotZonePositionsSetting : Asset
{
    public string SceneID = "";
    public List<HotZonePosition> HotZonePositions = [];
}
