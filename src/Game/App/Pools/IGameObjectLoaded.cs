using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Is given the object that a loader has made for it.</summary>
public interface IGameObjectLoaded
{
    void OnGameobjectLoaded(SceneObject obj);
}
