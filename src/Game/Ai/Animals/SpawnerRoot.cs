using Tavrin.Net;

namespace Tavrin.Ai;

/// <summary>Holds the animals' spawn points, as the children of its template.</summary>
public sealed partial class SpawnerRoot : NetBehaviourSingleBase
{
    public override void onClientDreeUp()
    {
        base.onClientDreeUp();
        if (IsServer) return;
        foreach (var point in Transform.Children) point.SceneObject.Active = false;
    }
}
