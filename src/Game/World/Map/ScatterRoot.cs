using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>The root of scattered decoration. Its records serve whoever builds the scene; the game drops them.</summary>
public sealed class ScatterRoot : Component
{
    public List<ScatteredObject> scatteredObjects = [];

    protected override void OnCreated() => scatteredObjects.Clear();
}
