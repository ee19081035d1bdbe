using Tavrin.App;

namespace Tavrin.World;

/// <summary>Places the banana trees.</summary>
public sealed partial class BananaTreeManager() : PropSpawner(RESOURCES_RES_NAME.COMMON_SCENE_BANANATREE)
{
    public override void onServerStart() => SpawnAt(Markers);
}
