/*
 * Runs the start as a chain in which each step begins only after the one before has succeeded:
 * built-in settings, manifest, script packs, script machine. The settings come first because
 * ClientConst takes them in and the later steps ask it where content comes from. A failed step
 * ends the chain and fires ON_GAME_INIT_ERROR with a text for the player.
 */
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Content;

/// <summary>Checks the client's content at the start, and starts the scripts with it, all within one call.</summary>
public sealed class ResCheck : Component
{
    public void CheckRes()
    {
        Log.log("开始检测资源完整性");
        Log.log("1. 开始加载核心配置表");
        if (loadSettingConfig() is not { } config)
        {
            onInitGameError(StartErrors.NoSettings);
            return;
        }
        Log.log("加载核心配置表成功");
        ClientConst.Init(config);
        BugReportor.InitCrashReportSDK();
        // The hashing runs on another thread, so the start goes on meanwhile; a reader of
        // ShippedPacks.Damaged waits for it.
        if (ResConfig.UseBundle) ShippedPacks.Check();
        Log.log("2. 开始加载资源清单文件");
        loadResManifest(isLoaded =>
        {
            if (!isLoaded)
            {
                onInitGameError(StartErrors.NoManifest);
                return;
            }
            Log.log("加载资源清单文件成功");
            Log.log("3. 开始加载lua文件");
            loadLuaPack();
        });
    }

    /// <summary>The settings that are built into the program.</summary>
    public static ClientConfig? loadSettingConfig()
    {
        var config = Assets.LoadBuiltIn<ClientConfig>(ClientConst.CLIENT_CONFIG_PATH);
        if (config == null) Log.logError("配置文件加载错误");
        return config;
    }

    void loadResManifest(CallBack<bool> callBack) => ResManager.Init(callBack);

    void loadLuaPack()
    {
        try
        {
            if (ResConfig.UseBundle && !ClientConst.readLuaFromEditorLocal) loadLuaFromAssetBundle();
            beginLuaLogic();
        }
        catch (Exception error)
        {
            Log.logError(error);
            // A missing pack is thrown with a text meant for the player, so that message is shown
            // as it is. Other errors get a general text, and their details go to the log.
            onInitGameError(error is InvalidDataException ? error.Message : StartErrors.BrokenScripts);
        }
    }

    void loadLuaFromAssetBundle()
    {
        Log.log("开始读取lua代码");
        var width = Util.SystemIs64() ? "64" : "32";
        ScriptFileLoader.Instance.readFromAssetBundle = true;
        // They stay open for good.
        foreach (var name in (string[])[$"gamelua{width}.ab", $"lua{width}.ab", "pb_32_64.ab"])
        {
            var pack = AssetBundleManager.LoadBundleSync(name)?.AB ?? throw new InvalidDataException(StartErrors.MissingScripts(name));
            // The order of the packs counts: the first to bring a name keeps it, and a later
            // duplicate is logged and dropped.
            ScriptFileLoader.Instance.AddSearchBundle(name, pack);
        }
    }

    void beginLuaLogic()
    {
        Log.log("启动lua虚拟机");
        LuaManager.Init("");
    }

    void onInitGameError(string desc) => EventCenter.fire(Events.ON_GAME_INIT_ERROR, desc);
}
