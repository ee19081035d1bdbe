using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>For the objects of one name: the share of the picture's height down to which each level shows.</summary>
[Saved]
public sealed class LodArgs
{
    public LODMeshName LodMeshName;
    public List<float> Args = [];
}
