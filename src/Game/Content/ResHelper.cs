/*
 * Turns asset paths into new scene objects, sprites and textures. Each load first passes its path
 * through one check, which logs an empty path and stops there. The blocking load returns its
 * result, while the others start a load and hand the result to a callback once it completes, null
 * if nothing was loaded. For scene objects the loaded asset is only a template, and the caller
 * gets an instance of it.
 */
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>Loads assets by path. What cannot be loaded gives null.</summary>
public static class ResHelper
{
    /// <summary>A new object made from a template.</summary>
    public static SceneObject? LoadGameObject(string assetPath, Transform? parent = null)
    {
        if (IsEmpty(assetPath)) return null;
        if (Assets.Load<SceneObject>(assetPath) is { } template) return template.Instantiate(parent?.SceneObject);
        Log.logError("prefab为空");
        return null;
    }

    /// <summary>The same without blocking. An empty path never calls back.</summary>
    public static void LoadGameObjectAsync(string assetPath, Transform? parent, CallBack<SceneObject?>? callBack)
    {
        if (IsEmpty(assetPath)) return;
        var loading = Assets.LoadAsync<SceneObject>(assetPath);
        // The parent's SceneObject is read when the load completes, not when it is asked for.
        loading.Completed += () => callBack?.Invoke(loading.Result?.Instantiate(parent?.SceneObject));
    }

    public static void LoadSpriteAsync(string assetPath, CallBack<Sprite?>? callBack) => LoadAsync(assetPath, callBack);

    public static void LoadTextureAsync(string assetPath, CallBack<Texture?>? callBack) => LoadAsync(assetPath, callBack);

    static void LoadAsync<T>(string assetPath, CallBack<T?>? callBack) where T : class
    {
        if (IsEmpty(assetPath)) return;
        var loading = Assets.LoadAsync<T>(assetPath);
        loading.Completed += () => callBack?.Invoke(loading.Result);
    }

    static bool IsEmpty(string assetPath)
    {
        if (!string.IsNullOrEmpty(assetPath)) return false;
        Log.logError("assetPath为空");
        return true;
    }
}
