using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Render;

/// <summary>The one manager of each camera, which all renderers feed.</summary>
public partial class RuntimeTemplateSetRenderer
{
    static readonly OrderedDictionary<Camera, InstanceManager> prefabManagers = [];

    public static event Action<Camera>? onAddCamera, onRemoveCamera;

    public static InstanceManager? GetPrefabManager(Camera? cam) =>
        cam.IsAlive() && prefabManagers.TryGetValue(cam, out var manager) && manager.IsAlive() ? manager : null;

    /// <summary>The camera's manager, new if it has none. Nobody feeds a new one: that is what <see cref="AddRenderCamera"/> adds.</summary>
    public static InstanceManager? CreatePrefabManager(Camera? cam)
    {
        if (!cam.IsAlive()) return null;
        if (GetPrefabManager(cam) is { } known) return known;
        ForgetVanished();

        var manager = new SceneObject(nameof(InstanceManager)).Add<InstanceManager>();
        manager.Initialize(cam);
        prefabManagers.Add(cam, manager);
        OnDepthTextureModeChanged(cam);
        if (cam.Get<InstancingCamera>() == null) cam.SceneObject.Add<InstancingCamera>().cam = cam;
        cam.Get<CameraEffect>()?.onDepthTextureModeChanged += OnDepthTextureModeChanged;
        return manager;
    }

    /// <summary>False when the camera had none.</summary>
    public static bool DestroyPrefabManager(Camera? cam)
    {
        if (cam == null) return false;
        if (cam.IsAlive()) cam.Get<CameraEffect>()?.onDepthTextureModeChanged -= OnDepthTextureModeChanged;
        if (!prefabManagers.Remove(cam, out var manager)) return false;
        if (manager.IsAlive()) manager.SceneObject.Destroy();
        return true;
    }

    public static void AddRenderCamera(Camera? cam)
    {
        if (!cam.IsAlive()) return;
        CreatePrefabManager(cam);
        onAddCamera?.Invoke(cam);
    }

    public static void RemoveRenderCamera(Camera? cam)
    {
        if (cam == null) return;
        DestroyPrefabManager(cam);
        onRemoveCamera?.Invoke(cam);
    }

    public static void OnDepthTextureModeChanged(Camera cam) => GetPrefabManager(cam)?.IsOcclusionCulling = cam.DepthTexture == EDepthTexture.Depth;

    /// <summary>Cameras and managers go with their scenes, and nobody has to tell the registry.</summary>
    static void ForgetVanished()
    {
        for (var i = prefabManagers.Count - 1; i >= 0; i--)
        {
            var camera = prefabManagers.GetAt(i).Key;
            if (GetPrefabManager(camera) == null) DestroyPrefabManager(camera);
        }
    }
}
