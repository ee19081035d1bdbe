using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>The state of one scene of the <see cref="MapLoader"/>.</summary>
public sealed class LoadHandler
{
    string _sceneName = "";

    public Action? Callback { get; set; }

    public LoadState LoadState
    {
        // Whoever replaces all scenes closes this one without asking.
        get => field == LoadState.Loaded && Scenes.Find(_sceneName) == null ? LoadState.Unloaded : field;
        private set;
    }

    /// <summary>An unload was asked for while the load was still running.</summary>
    public bool NeedUnload { get; set; }

    /// <summary>Begins to load the scene on top of the others.</summary>
    public void Handle(string? sceneName)
    {
        if (string.IsNullOrEmpty(sceneName))
        {
            Log.logError("sceneName is error, load failed.");
            Callback?.Invoke();
            return;
        }
        _sceneName = sceneName;
        LoadState = LoadState.Loading;
        var operation = Scenes.LoadAsync(sceneName, onTop: true);
        operation.Completed += () => LoadCompleted(operation);
    }

    public void LoadCompleted(Operation<Scene> operation)
    {
        if (operation.Result == null)
        {
            LoadState = LoadState.Unloaded;
            if (!NeedUnload) MapModeHelper.ReportFailure(_sceneName);
            return;
        }
        LoadState = LoadState.Loaded;
        if (NeedUnload) Unload();
        else Callback?.Invoke();
    }

    /// <summary>Closes the scene: at once, or as soon as it has loaded.</summary>
    public void Unload()
    {
        if (LoadState == LoadState.Loading)
        {
            NeedUnload = true;
            return;
        }
        if (LoadState == LoadState.Loaded) Scenes.Unload(_sceneName);
        LoadState = LoadState.Unloaded;
    }
}
