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
