using System.Numerics;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.App;

public static partial class Util
{
    public static void SetPos(SceneObject obj, float x, float y, float z) => obj.Transform.Position = new(x, y, z);

    public static void SetLocalPos(SceneObject obj, float x, float y, float z) => obj.Transform.LocalPosition = new(x, y, z);

    public static void SetLocalScale(SceneObject obj, float x, float y, float z) => obj.Transform.LocalScale = new(x, y, z);

    /// <summary>(pitch, yaw, roll) in degrees.</summary>
    public static void SetLocalRotationEuler(SceneObject obj, float x, float y, float z) => obj.Transform.LocalEuler = new(x, y, z);

    public static void ResetTransform(Transform? transform)
    {
        if (transform.IsAlive()) transform.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    /// <summary>The object at a path below another, "a/b/c".</summary>
    public static SceneObject? FindChild(SceneObject? parent, string path)
    {
        if (parent.IsAlive()) return parent.Find(path);
        EngineLog.Error($"FindChild: the parent is null, path: {path}");
        return null;
    }

    /// <summary>The first object of a name below another, depth first.</summary>
    public static Transform? FindChildRecursion(Transform? transform, string name) => transform?.FindBelow(name);

    /// <summary>All objects of a name below another, depth first.</summary>
    public static Transform[] FindChildsRecursion(Transform transform, string name) =>
        [.. transform.SceneObject.GetAllInChildren<Transform>(hidden: true).Where(child => child != transform && child.Name == name)];

    /// <inheritdoc cref="AddChild(SceneObject?, bool)"/>
    public static SceneObject AddChild(SceneObject? parent) => AddChild(parent, false);

    /// <summary>A new empty object below another, at its place and on its layer.</summary>
    /// <param name="undo">Has no effect.</param>
    public static SceneObject AddChild(SceneObject? parent, bool undo) => Place(new SceneObject(parent: parent.IsAlive() ? parent : null), parent);

    /// <summary>A copy of a template below another object, at its place and on its layer.</summary>
    public static SceneObject AddChild(SceneObject? parent, SceneObject template) => Place(template.Instantiate(parent.IsAlive() ? parent : null), parent);

    /// <summary>Sets the layer of everything below an object, but not its own.</summary>
    public static void SetTransformChildLayer(Transform root, string layerName)
    {
        var layer = Enum.Parse<ELayer>(layerName);
        foreach (var child in root.Children) child.SceneObject.SetLayerOfAll(layer);
    }

    public static void DestroyObjAllChild(Transform root)
    {
        for (var i = root.ChildCount - 1; i >= 0; i--) root.GetChild(i).SceneObject.Destroy();
    }

    /// <summary>New objects go into that scene from now on, if it is loaded.</summary>
    public static void ChangeActiveScene(string sceneName)
    {
        if (Scenes.Find(sceneName) is { } scene) Scenes.Active = scene;
    }

    /// <param name="isSingle">In place of all other scenes; otherwise on top of them.</param>
    /// <param name="callBack">Called when it is loaded, and when it cannot be.</param>
    public static void LoadSceneTemp(string scene, bool isSingle, Action? callBack) =>
        SceneLoaderHelper.LoadSceneAsync(scene, (_, _) => callBack?.Invoke(), onTop: !isSingle);

    /// <summary>Closes a scene before the next frame.</summary>
    public static void UnLoadSceneTemp(string scene, Action? callBack) => MainThread.Post(() =>
    {
        Scenes.Unload(scene);
        callBack?.Invoke();
    });

    static SceneObject Place(SceneObject child, SceneObject? parent)
    {
        if (!parent.IsAlive() || !child.IsAlive()) return child;
        ResetTransform(child.Transform);
        child.Layer = parent.Layer;
        return child;
    }
}
