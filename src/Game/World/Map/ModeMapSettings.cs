using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Which scenes belong to which play mode and map.</summary>
[Saved]
public sealed class ModeMapSettings : Asset
{
    public List<ModeMapSetting> ModeMapSettingList = [];
}
