using System.Collections;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>Loads scenes by path. The pack of a scene stays open for good.</summary>
public static class SceneLoaderHelper
{
    /// <param name="overCallBack">Given the path, and whether the scene was loaded.</param>
    /// <param name="onTop">Over the others, not in their place.</param>
    public static void LoadSceneAsync(string sceneName, CallBack<string, bool>? overCallBack, bool onTop = false)
    {
        Log.log("LoadSceneAsync", sceneName);
        CoroutineMgr.instance.StartCoroutine(ResConfig.UseBundle ? OpenPack(sceneName, overCallBack, onTop) : LoadScene(sceneName, overCallBack, onTop));
    }

    public static void LoadSceneSync(string sceneName, bool onTop = false)
    {
        Log.log("LoadSceneSync", sceneName);
        if (ResConfig.UseBundle) AssetBundleManager.LoadBundleSync(AssetBundleManager.GetBundleName(sceneName));
        Scenes.Load(sceneName, onTop);
    }

    public static void UnloadSceneAsync(string sceneName) => Scenes.Unload(sceneName);

    /// <summary>The last folder and the file: "Island/Island.scene".</summary>
    public static string getSceneReferceNameFromPath(string scenePath) =>
        scenePath.Split('/') is [.., var folder, var name] ? $"{folder}/{name}" : scenePath;

    /// <summary>The file with its extension.</summary>
    public static string getSceneNameFromPath(string scenePath) => scenePath[(scenePath.LastIndexOf('/') + 1)..];

    static IEnumerator OpenPack(string sceneName, CallBack<string, bool>? overCallBack, bool onTop)
    {
        if (AssetBundleManager.LoadBundleAsync(AssetBundleManager.GetBundleName(sceneName)) is not { } bundle)
        {
            overCallBack?.Invoke(sceneName, false);
            yield break;
        }
        while (!bundle.IsDone) yield return null;
        var loading = LoadScene(sceneName, overCallBack, onTop);
        while (loading.MoveNext()) yield return loading.Current;
    }

    static IEnumerator LoadScene(string scenePath, CallBack<string, bool>? overCallBack, bool onTop)
    {
        Log.log("loadSceneAsync", scenePath);
        var loading = Scenes.LoadAsync(scenePath, onTop);
        yield return loading;
        Log.log("loadSceneAsync over", scenePath);
        overCallBack?.Invoke(scenePath, loading.Result != null);
    }
}
