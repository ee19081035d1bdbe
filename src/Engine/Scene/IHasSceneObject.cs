namespace Tavrin.Engine;

/// <summary>A scene object, or a component, which stands for its scene object.</summary>
public interface IHasSceneObject
{
    SceneObject SceneObject { get; }
}
