using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>A cheap likeness of a model: a mesh and its material in one asset.</summary>
[Saved]
public sealed class Impostor : Asset
{
    public Mesh? Mesh;
    public Material? Material;
}
