using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>The levels of detail of a batch, as tools store them. Drawing does not read them.</summary>
[Saved]
public sealed class InstancingLODGroup
{
    public List<InstancingLODSingleInfo> lodInfos = [];
}
