using System.Diagnostics;
using Tavrin.App;
using Tavrin.Content;

namespace Tavrin.World;

/// <summary>Loads the scenes that a client sees, and tells the game and the scripts how far it is.</summary>
public sealed class MapCollectionLoader : Singleton<MapCollectionLoader>
{
    readonly List<string> loadedScenes = [];
    string[] scenesArray = [];
    /// <summary>Tells the loads of this battle from those of one that was left while it loaded.</summary>
    int unloadCount;

    public void StartLoadScenes(MapConfig? config)
    {
        if (config == null) return;
        if (config.names != null) scenesArray = [.. config.names];
        var wanted = scenesArray.Length;
        var loaded = 0;
        var hasFailed = false;
        var unloadsBefore = unloadCount;
        foreach (var name in scenesArray) SceneLoaderHelper.LoadSceneAsync(name, OnLoaded, onTop: true);

        void OnLoaded(string name, bool success)
        {
            if (unloadsBefore != unloadCount)
            {
                if (success) SceneLoaderHelper.UnloadSceneAsync(name);
                return;
            }
            if (!success)
            {
                if (!hasFailed) MapModeHelper.ReportFailure(name);
                hasFailed = true;
                return;
            }
            loaded++;
            loadedScenes.Add(name);
            EventCenter.fire(Events.ON_BATTLE_LOADING_PROGRASS, loaded / (float)wanted, canIsTriggerLuaBoo: true);
            if (loaded == wanted) EventCenter.fire(Events.ON_BATTLE_LOADING_OVER, canIsTriggerLuaBoo: true);
        }
    }

    /// <summary>Closes what is loaded. What is still on its way is closed when it comes.</summary>
    public void UnloadAllScenes()
    {
        Log.log("卸载场景开始");
        var watch = Stopwatch.StartNew();
        unloadCount++;
        if (loadedScenes.Count == 0) return;
        foreach (var name in loadedScenes) SceneLoaderHelper.UnloadSceneAsync(name);
        loadedScenes.Clear();
        Log.log("卸载场景完成", watch.ElapsedMilliseconds);
    }
}
