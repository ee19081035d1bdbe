using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Where treasure boxes stand in one kind of building.</summary>
[Saved]
public sealed class BoxGourpSetting : HotZoneKindSetting
{
    public List<BoxSetting> BoxSettings = [];
}
