using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Helpers that take missing and destroyed objects too, and then do nothing.</summary>
public static class GameObjectExtension
{
    public static void SafeSetActive(this SceneObject? obj, bool isActive)
    {
        if (obj.IsAlive()) obj.Active = isActive;
    }

    public static void SafeSetActive(this Component? component, bool isActive)
    {
        if (component.IsAlive()) component.SceneObject.SafeSetActive(isActive);
    }

    public static void SafeSetDeActive(this SceneObject? obj, bool deActive) => obj.SafeSetActive(!deActive);

    public static bool SafeGameObjIsNull(this SceneObject? obj) => !obj.IsAlive();

    /// <summary>Lets everything shown of an object cast and receive shadows, or neither.</summary>
    public static void SwitchShadow(this SceneObject? obj, bool isOn)
    {
        if (!obj.IsAlive()) return;
        foreach (var renderer in obj.GetAllInChildren<Renderer>()) renderer.CastsShadows = renderer.ReceivesShadows = isOn;
    }

    /// <summary>Nothing is drawn with motion vectors, so there are none to switch.</summary>
    public static void SwitchMotionVectors(this SceneObject? obj, bool isOn) { }

    public static T AddMissComponent<T>(this SceneObject obj) where T : Component, new() => obj.GetOrAdd<T>();

    public static void RemoveComponent<T>(this SceneObject obj) where T : Component => obj.Get<T>()?.Destroy();

    public static void RemoveComponents<T>(this SceneObject obj) where T : Component
    {
        foreach (var component in obj.GetAll<T>()) component.Destroy();
    }

    /// <summary>Visits an object and all below it, depth first. Below an object for which the handler says false, nothing is visited.</summary>
    public static void Traverse(this SceneObject obj, Func<SceneObject, bool> handler)
    {
        if (!handler(obj)) return;
        for (var i = 0; i < obj.Transform.ChildCount; i++) obj.Transform.GetChild(i).SceneObject.Traverse(handler);
    }

    /// <summary>Puts copies of all children below another object, with their local places.</summary>
    public static void CopyChildTo(this SceneObject source, SceneObject target)
    {
        foreach (var child in source.Transform.Children.ToArray()) child.SceneObject.Instantiate(target);
    }

    /// <summary>Hangs all children below another object, with their local places.</summary>
    public static void MoveChildTo(this SceneObject source, SceneObject target)
    {
        foreach (var child in source.Transform.Children.ToArray()) child.SetParent(target.Transform, keepLocal: true);
    }
}
