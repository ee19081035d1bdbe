namespace Tavrin.Engine;

/// <summary>The loaded scenes, and look-ups over all their objects.</summary>
public static partial class Scenes
{
    static readonly List<Scene> loaded = [];
    static Scene active = null!;

    static Scenes()
    {
        Clear();
        Statics.OnReset(Clear);
    }

    public static IReadOnlyList<Scene> Loaded => loaded;

    /// <summary>A scene is being loaded in the background.</summary>
    public static bool IsLoading => loading.Count > 0;

    /// <summary>Where new objects go.</summary>
    public static Scene Active
    {
        get => active;
        set => active = value.IsLoaded ? value : throw new InvalidOperationException($"Scene '{value}' is not loaded.");
    }

    /// <summary>Holds the objects that stay when scenes are replaced.</summary>
    public static Scene Kept { get; private set; } = null!;

    /// <summary>An empty scene on top of the others.</summary>
    public static Scene New(string name, string path = "")
    {
        var scene = new Scene(name, path);
        loaded.Add(scene);
        return scene;
    }

    public static Scene? Find(string nameOrPath) =>
        loaded.Find(s => s.Name == nameOrPath || (s.Path == nameOrPath && nameOrPath != ""));

    /// <summary>Destroys a scene with all its objects. The first scene left becomes the active one.</summary>
    public static void Close(Scene scene)
    {
        if (scene == Kept || !loaded.Remove(scene)) return;
        // An object whose last callback closes its own scene leaves by itself.
        while (scene.RootList.FindLast(static t => !t.SceneObject.IsDying) is { } root) root.SceneObject.DestroyNow();
        scene.IsLoaded = false;
        if (active == scene) active = loaded.Find(s => s != Kept) ?? New("empty");
    }

    /// <summary>The object at a path from a root of any scene, "Canvas/top/title", hidden ones too.</summary>
    public static SceneObject? FindObject(ReadOnlySpan<char> path)
    {
        path = path.TrimStart('/');
        var slash = path.IndexOf('/');
        var root = slash < 0 ? path : path[..slash];
        foreach (var scene in loaded)
            foreach (var transform in scene.RootList)
                if (root.SequenceEqual(transform.SceneObject.Name) && (slash < 0 ? transform : transform.Find(path[(slash + 1)..])) is { } found)
                    return found.SceneObject;
        return null;
    }

    /// <summary>The first shown object with a tag.</summary>
    public static SceneObject? FindByTag(string tag)
    {
        foreach (var scene in loaded)
            foreach (var transform in scene.RootList)
                if (FindByTag(transform.SceneObject, tag) is { } found) return found;
        return null;
    }

    /// <summary>The first component of a class or interface in any scene; on shown objects only, unless hidden ones count too.</summary>
    public static T? FindComponent<T>(bool hidden = false) where T : class
    {
        foreach (var scene in loaded)
            for (var i = 0; i < scene.RootList.Count; i++)
                if (scene.RootList[i].SceneObject.GetInChildren<T>(hidden) is { } found) return found;
        return null;
    }

    public static List<T> FindComponents<T>(bool hidden = false) where T : class
    {
        var found = new List<T>();
        foreach (var scene in loaded)
            foreach (var transform in scene.RootList) transform.SceneObject.GetAllInChildren(found, hidden);
        return found;
    }

    static SceneObject? FindByTag(SceneObject o, string tag)
    {
        if (!o.ActiveInScene) return null;
        if (o.Tag == tag) return o;
        foreach (var child in o.Transform.Children)
            if (FindByTag(child.SceneObject, tag) is { } found) return found;
        return null;
    }

    static void Clear()
    {
        loaded.Clear();
        loading.Clear();
        Kept = New("kept");
        active = New("empty");
    }
}
