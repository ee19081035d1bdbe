namespace Tavrin.Engine;

public static partial class Scenes
{
    static readonly SceneFormat format = new();
    static readonly HashSet<Operation> loading = [];

    /// <summary>
    /// Loads a scene by path ("Assets/…/Island.scene"), or by name where it is built into the program, in place of
    /// all others or on top of them. It stands whole before its first callback runs. Null when it is missing or
    /// damaged; then the others stay.
    /// </summary>
    public static Scene? Load(string nameOrPath, bool onTop = false)
    {
        var path = PathOf(nameOrPath);
        if (Assets.Read(path, format) is not List<SceneObject> roots) return null;
        var scene = New(Path.GetFileNameWithoutExtension(path), path);
        if (!onTop)
        {
            Active = scene;
            foreach (var other in loaded.ToArray())
                if (other != scene) Close(other);
        }
        foreach (var root in roots) root.Transform.Attach(null, scene);
        Lifecycle.ShowAll(roots);
        return scene;
    }

    /// <summary>The same without blocking: the files are read in the background, the objects are made in one frame.</summary>
    public static Operation<Scene> LoadAsync(string nameOrPath, bool onTop = false)
    {
        var operation = new Operation<Scene>();
        loading.Add(operation);
        Assets.Prepare(PathOf(nameOrPath), () =>
        {
            loading.Remove(operation);
            operation.Complete(Load(nameOrPath, onTop));
        });
        return operation;
    }

    /// <summary>Closes a loaded scene by name or path; false when there is none.</summary>
    public static bool Unload(string nameOrPath)
    {
        if (Find(nameOrPath) is not { } scene) return false;
        Close(scene);
        return true;
    }

    static string PathOf(string nameOrPath) =>
        nameOrPath.EndsWith(format.Extension, StringComparison.Ordinal) ? nameOrPath : $"BuiltIn/Scenes/{nameOrPath}{format.Extension}";
}
