using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Loads and unloads the scenes of a battle, by play mode and map. A mode without a setting loads nothing.</summary>
public sealed class MapModeHelper
{
    const string SettingsPath = "Common/Prefabs/GameModePrefab/ModeMapSettings";
    const string ConfigError = "map setting config error.";

    static MapModeHelper? instance;
    static Dictionary<EPlayMode, ModeMapSetting>? mapModeSettingDictionary;

    readonly MapLoader mapLoader = new();
    readonly MapCollectionLoader mapCollectionLoader = new();

    static MapModeHelper() => Statics.OnReset(() =>
    {
        instance = null;
        mapModeSettingDictionary = null;
        CurrentMapMode = default;
    });

    public static MapModeHelper Instance
    {
        get
        {
            if (instance != null) return instance;
            instance = new MapModeHelper();
            InitSetting();
            return instance;
        }
    }

    /// <summary>The mode whose logic map was asked for last.</summary>
    public static EPlayMode CurrentMapMode { get; set; }

    public static void InitSetting()
    {
        if (mapModeSettingDictionary != null) return;
        var settings = Assets.LoadBuiltIn<ModeMapSettings>(SettingsPath);
        if (settings == null) EngineLog.Error("ModeMapSettings is null.");
        else if (settings.ModeMapSettingList.Count == 0) EngineLog.Error("ModeMapSettingList is empty.");
        else mapModeSettingDictionary = settings.ModeMapSettingList.ToDictionary(static setting => setting.Mode);
    }

    public static void LoadServerColliderMap(EPlayMode mode, int mapId, Action? completed = null)
    {
        if (FindMap(mode, mapId) is { } map) Instance.mapLoader.AsyncLoadScene(map.ServerColliderMap, completed);
    }

    public static void UnloadServerColliderMap(EPlayMode mode, int mapId)
    {
        if (FindMap(mode, mapId) is { } map) Instance.mapLoader.Unload(map.ServerColliderMap);
    }

    /// <param name="completed">Not called when the scene is loaded already.</param>
    public static void LoadLogicMap(EPlayMode modeMap, Action? completed = null)
    {
        CurrentMapMode = modeMap;
        if (FindSetting(modeMap) is { } setting) Instance.mapLoader.AsyncLoadScene(setting.LogicMap, completed);
    }

    public static void UnloadLogicMap(EPlayMode modeMap)
    {
        if (FindSetting(modeMap) is { } setting) Instance.mapLoader.Unload(setting.LogicMap);
    }

    /// <summary>Ends with <see cref="Events.ON_BATTLE_LOADING_OVER"/> or <see cref="Events.ON_BATTLE_LOADING_FAILED"/>.</summary>
    public static void LoadClientSubMap(EPlayMode modeMap, int mapId) => Instance.mapCollectionLoader.StartLoadScenes(FindMap(modeMap, mapId));

    public static void UnloadClientSubMap(EPlayMode modeMap)
    {
        if (FindSetting(modeMap) != null) Instance.mapCollectionLoader.UnloadAllScenes();
    }

    /// <summary>The name or path of a mode's logic scene; empty when the mode has none.</summary>
    public static string GetLogicMap(EPlayMode mode) => FindSetting(mode)?.LogicMap ?? "";

    /// <summary>The map of an id. An unknown id gets one of the mode's maps too: the same one every time and on every side.</summary>
    public static MapConfig? GetSceneConfig(int mapId, ModeMapSetting setting)
    {
        if (setting.Maps.Length == 0)
        {
            Log.logError(ConfigError);
            return null;
        }
        if (Array.Find(setting.Maps, map => map.mapId == mapId) is { } known) return known;
        Log.logError($"This mode is not exist mapId:{mapId}");
        return setting.Maps[(uint)mapId % setting.Maps.Length];
    }

    /// <summary>The battle cannot begin: the scripts take the player back to the lobby.</summary>
    internal static void ReportFailure(string sceneName)
    {
        Log.logError("A scene of the map failed to load:", sceneName);
        EventCenter.fire(Events.ON_BATTLE_LOADING_FAILED, canIsTriggerLuaBoo: true);
    }

    internal static ModeMapSetting? FindSetting(EPlayMode mode)
    {
        _ = Instance;
        return mapModeSettingDictionary?.GetValueOrDefault(mode);
    }

    static MapConfig? FindMap(EPlayMode mode, int mapId)
    {
        if (FindSetting(mode) is not { } setting) return null;
        var map = GetSceneConfig(mapId, setting);
        if (map == null) Log.logError(ConfigError);
        return map;
    }
}
