namespace Tavrin.World;

/// <summary>Loads logic and collider scenes, each at most once at a time.</summary>
public sealed class MapLoader
{
    readonly Dictionary<string, LoadHandler> loadDict = [];

    /// <summary>The callback replaces an earlier one. For a scene that is already loaded it is never called.</summary>
    public void AsyncLoadScene(string sceneName, Action? callback)
    {
        if (!loadDict.TryGetValue(sceneName, out var handler)) loadDict[sceneName] = handler = new LoadHandler();
        handler.Callback = callback;
        handler.NeedUnload = false;
        if (handler.LoadState == LoadState.Unloaded) handler.Handle(sceneName);
    }

    public void Unload(string sceneName) => loadDict.GetValueOrDefault(sceneName)?.Unload();
}
