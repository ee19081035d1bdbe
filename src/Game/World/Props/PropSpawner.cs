using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>A manager that places one kind of prop. The children of its template mark where.</summary>
public abstract class PropSpawner(string template) : NetBehaviourSingleBase
{
    const float HostCellMetres = 50;

    protected List<Transform> Markers => [.. Transform.Children];

    /// <summary>Server: one more prop.</summary>
    public void Spawn(Vector3 position, Quaternion rotation)
    {
        if (BattleHelper.LoadResourcesPrefab(template) is { } prop) NetworkServer.Spawn(prop.Instantiate(position, rotation));
    }

    /// <summary>For whoever lays out a map: a numbered marker wherever a loaded scene shows the mesh.</summary>
    protected void MarkMeshes(string meshName, string markerName)
    {
        var number = 0;
        foreach (var prop in Scenes.FindComponents<MeshRenderer>().Where(renderer => renderer.Mesh?.Name == meshName))
            new SceneObject($"{markerName}{++number}", SceneObject).Transform.SetPositionAndRotation(prop.Transform.Position, prop.Transform.Rotation);
    }

    /// <summary>A host waits with each prop until its player comes near.</summary>
    protected void SpawnAt(List<Transform> markers)
    {
        if (!CommonConst.isHost)
        {
            foreach (var marker in markers) Spawn(marker.Position, marker.Rotation);
            return;
        }
        var nearPlayer = Add<CreateSceneIdentityController>();
        nearPlayer.resolution = HostCellMetres;
        nearPlayer.Create(markers, template);
    }
}
