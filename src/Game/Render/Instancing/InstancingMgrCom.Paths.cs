using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>What a config names by path. What was not found is looked for again the next time.</summary>
public sealed partial class InstancingMgrCom
{
    const string DataExtension = ".asset";
    /// <summary>Data below it is a plain mesh; elsewhere it is an <see cref="Impostor"/>.</summary>
    const string PlainMeshFolder = "Assets/Scenes/kelv/Mesh";

    readonly Dictionary<string, Camera?> cachedCamera = [];
    readonly Dictionary<string, Mesh?> cachedMesh = [];
    readonly Dictionary<string, Material?> cachedMaterial = [];

    /// <summary>The battle's camera, or else the one that the config names.</summary>
    public Camera? GetCamera()
    {
        if (usingDrawCam.IsAlive()) return usingDrawCam;
        if (instancingCfg?.camPath is not { } path) return null;
        var cached = cachedCamera.GetValueOrDefault(path);
        return cached.IsAlive() ? cached : cachedCamera[path] = Scenes.FindObject(path)?.Get<Camera>();
    }

    void _GetMeshAndMaterial(string meshPath, string materialPath, out Mesh? mesh, out Material? material)
    {
        mesh = cachedMesh[meshPath] = cachedMesh.GetValueOrDefault(meshPath) ?? LoadMesh(meshPath);
        material = cachedMaterial[materialPath] = cachedMaterial.GetValueOrDefault(materialPath) ?? LoadMaterial(materialPath);
    }

    static Mesh? LoadMesh(string path) =>
        IsData(path) && !path.StartsWith(PlainMeshFolder, StringComparison.Ordinal) ? ResHelper.Load<Impostor>(path)?.Mesh : ResHelper.Load<Mesh>(path);

    static Material? LoadMaterial(string path) =>
        path == "" ? null : IsData(path) ? ResHelper.Load<Impostor>(path)?.Material : ResHelper.LoadMaterial(path);

    static bool IsData(string path) => path.EndsWith(DataExtension, StringComparison.Ordinal);
}
