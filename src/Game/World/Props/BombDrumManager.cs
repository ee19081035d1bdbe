using System.Numerics;
using Tavrin.App;

namespace Tavrin.World;

/// <summary>Places the oil drums.</summary>
public sealed partial class BombDrumManager() : PropSpawner(RESOURCES_RES_NAME.COMMON_SCENE_OILDRUM)
{
    public void Spawn(Vector3 position) => Spawn(position, Quaternion.Identity);

    /// <inheritdoc cref="PropSpawner.MarkMeshes"/>
    public void Save() => MarkMeshes("zs_121", "BombDrum");

    public override void onServerStart() => SpawnAt(Markers);
}
