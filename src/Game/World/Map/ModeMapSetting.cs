using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>The scenes of one play mode.</summary>
[Saved]
public sealed class ModeMapSetting
{
    public EPlayMode Mode;
    public MapConfig[] Maps = [];
    /// <summary>The scene with the markers, which every role loads and all maps of the mode share.</summary>
    public string LogicMap = "";
}
