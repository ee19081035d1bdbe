using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>Loads scenes by name.</summary>
public static class SceneLoaderHelper
{
    /// <param name="callBack">Given the name, and whether the scene was loaded.</param>
    public static void LoadSceneAsync(string sceneName, CallBack<string, bool>? callBack, bool onTop = false)
    {
        var loading = Scenes.LoadAsync(sceneName, onTop);
        loading.Completed += () => callBack?.Invoke(sceneName, loading.Result != null);
    }
}
