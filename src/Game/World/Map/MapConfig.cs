using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>The scenes of one map.</summary>
[Saved]
public sealed class MapConfig
{
    /// <summary>What a dedicated server stands on.</summary>
    public string ServerColliderMap = "";
    public int mapId;
    public string path = "";
    /// <summary>What a client or host sees and stands on.</summary>
    public string[] names = [];
}
