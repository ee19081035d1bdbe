using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Brings a navigation grid along with its scene, at the place of its object.</summary>
public sealed class NavMeshSceneInstance : Component
{
    PlacedGrid? instance;

    /// <summary>Setting it adds nothing by itself.</summary>
    [Saved] public NavigationGrid? NavMeshData { get; set; }

    public bool added => instance != null;

    public void AddToNavMesh()
    {
        RemoveFromNavMesh();
        if (NavMeshData != null) instance = Navigation.Add(NavMeshData, Transform.Position, Transform.Rotation);
    }

    public void RemoveFromNavMesh()
    {
        if (instance != null) Navigation.Remove(instance);
        instance = null;
    }

    protected override void OnCreated() => AddToNavMesh();

    protected override void OnDestroyed() => RemoveFromNavMesh();
}
