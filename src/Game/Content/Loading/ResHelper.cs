using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>
/// Loads assets by path, for the game and its scripts. What cannot be loaded gives null; an empty path never calls
/// back. Each load counts until <see cref="UnloadAsset"/>.
/// </summary>
public static class ResHelper
{
    public static Texture? LoadTexture(string assetPath) => Load<Texture>(assetPath);
    public static Material? LoadMaterial(string assetPath) => Load<Material>(assetPath);
    public static Sprite? LoadSprite(string assetPath) => Load<Sprite>(assetPath);
    public static TextAsset? LoadTextAsset(string assetPath) => Load<TextAsset>(assetPath);
    public static AnimatorController? LoadAnimatorController(string assetPath) => Load<AnimatorController>(assetPath);
    public static AnimationClip? LoadAnimationClip(string assetPath) => Load<AnimationClip>(assetPath);
    /// <summary>The template itself, not a copy in the scene.</summary>
    public static SceneObject? LoadPrefab(string assetPath) => Load<SceneObject>(assetPath);
    public static AudioClip? LoadAudioClip(string assetPath) => Load<AudioClip>(assetPath);
    public static Font? LoadFont(string assetPath) => Load<Font>(assetPath);
    public static ExternalBehavior? LoadExternalBehavior(string assetPath) => Load<ExternalBehavior>(assetPath);

    public static void LoadTextureAsync(string assetPath, CallBack<Texture?>? callBack) => LoadAsync(assetPath, callBack);
    public static void LoadMaterialAsync(string assetPath, CallBack<Material?>? callBack) => LoadAsync(assetPath, callBack);
    public static void LoadSpriteAsync(string assetPath, CallBack<Sprite?>? callBack) => LoadAsync(assetPath, callBack);
    public static void LoadTextAssetAsync(string assetPath, CallBack<TextAsset?>? callBack) => LoadAsync(assetPath, callBack);
    public static void LoadAnimatorControllerAsync(string assetPath, CallBack<AnimatorController?>? callBack) => LoadAsync(assetPath, callBack);
    public static void LoadAnimationClipAsync(string assetPath, CallBack<AnimationClip?>? callBack) => LoadAsync(assetPath, callBack);
    public static void LoadPrefabAsync(string assetPath, CallBack<SceneObject?>? callBack) => LoadAsync(assetPath, callBack);
    public static void LoadAudioClipAsync(string assetPath, CallBack<AudioClip?>? callBack) => LoadAsync(assetPath, callBack);
    public static void LoadFontAsync(string assetPath, CallBack<Font?>? callBack) => LoadAsync(assetPath, callBack);
    public static void LoadExternalBehaviorAsync(string assetPath, CallBack<ExternalBehavior?>? callBack) => LoadAsync(assetPath, callBack);

    /// <summary>Any other kind of asset.</summary>
    public static T? Load<T>(string assetPath) where T : class => IsEmpty(assetPath) ? null : ResManager.LoadAssetSync<T>(assetPath);

    /// <inheritdoc cref="Load"/>
    public static void LoadAsync<T>(string assetPath, CallBack<T?>? callBack) where T : class
    {
        if (!IsEmpty(assetPath)) ResManager.LoadAssetAsync(assetPath, callBack);
    }

    /// <summary>A new object made from a template; null below a parent that is destroyed.</summary>
    public static SceneObject? LoadGameObject(string assetPath, Transform? parent = null)
    {
        if (parent is { IsDestroyed: true }) return null;
        var template = Load<SceneObject>(assetPath);
        if (template == null) Log.log("prefab为空", assetPath);
        return template?.Instantiate(parent?.SceneObject);
    }

    /// <summary>The same without blocking. The parent may go meanwhile.</summary>
    public static void LoadGameObjectAsync(string assetPath, Transform? parent, CallBack<SceneObject?>? callBack) =>
        LoadAsync<SceneObject>(assetPath, template =>
        {
            var made = parent is { IsDestroyed: true } ? null : template?.Instantiate(parent?.SceneObject);
            if (template != null && made == null) UnloadAsset(assetPath);
            callBack?.Invoke(made);
        });

    // Scripts may call it; there is nothing to do.
    public static void LoadCommonAssetBundleAsync() { }

    /// <summary>Closes everything and opens an empty scene.</summary>
    public static void ReloadLobbyScene() => Scenes.Load("LobbySceneEmpty");

    /// <summary>For one load less.</summary>
    public static void UnloadAsset(string assetPath)
    {
        if (!string.IsNullOrEmpty(assetPath)) ResManager.UnloadAssetObject(assetPath);
    }

    /// <summary>Lets the next load read this asset anew.</summary>
    public static void UnloadAssetWithRes(Asset? asset)
    {
        if (asset != null) Assets.Unload(asset.Path);
    }

    /// <inheritdoc cref="ResManager.UnloadAll"/>
    public static void UnloadAll() => ResManager.UnloadAll();

    static bool IsEmpty(string assetPath)
    {
        if (!string.IsNullOrEmpty(assetPath)) return false;
        Log.logError("assetPath为空");
        return true;
    }

    /// <summary>A new object from a template that is built into the program.</summary>
    public static SceneObject? LoadBuiltIn(string path, Transform? parent = null) =>
        LoadBuiltInAsset<SceneObject>(path)?.Instantiate(parent?.SceneObject);

    /// <summary>The engine logs a missing one as an error; the line here says no more than who missed it.</summary>
    public static T? LoadBuiltInAsset<T>(string path) where T : class
    {
        var asset = Assets.LoadBuiltIn<T>(path);
        if (asset == null) Log.log("resource加载失败", path);
        return asset;
    }
}
