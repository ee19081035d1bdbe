using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Stands between a loader and an owner who may have lost interest: then the object is destroyed.</summary>
public sealed class GameObjectLoadPoxy : IGameObjectLoaded
{
    public IGameObjectLoaded? LoadedCallback;

    public void OnGameobjectLoaded(SceneObject obj)
    {
        if (LoadedCallback != null) LoadedCallback.OnGameobjectLoaded(obj);
        else obj.Destroy();
    }
}
