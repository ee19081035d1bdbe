using Tavrin.App;

namespace Tavrin.World;

/// <summary>Places the banana trees.</summary>
public sealed partial class BananaTreeManager() : PropSpawner(RESOURCES_RES_NAME.COMMON_SCENE_BANANATREE)
{
    /// <inheritdoc cref="PropSpawner.MarkMeshes"/>
    public void Save() => MarkMeshes("tree_08", "BananaTree");

    public override void onServerStart() => SpawnAt(Markers);
}
