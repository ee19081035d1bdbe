using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Scripting;

namespace Tavrin.Content;

/// <summary>
/// Hosts the lobby scripts on the client. Until it is started, and on a server always, its calls into the scripts do
/// nothing and give their standard answer. The same holds for a table or function that the scripts lack; a script
/// error, though, reaches the caller.
/// </summary>
public sealed class LuaManager : Component
{
    static ScriptFunction? _GetViewObjFunc;
    static ScriptFunction? _PlayerGetIDFunc;
    static ScriptFunction? _PlayerGetSexFunc;

    static LuaManager() => Statics.OnReset(() => instance?.Stop());

    public static LuaManager? instance { get; private set; }

    /// <summary>Gives the scripts their frames.</summary>
    public static ScriptLoop? loop { get; private set; }

    /// <summary>The object that carries host and loop.</summary>
    public static SceneObject? obj { get; private set; }

    /// <summary>What the module "Main" returned.</summary>
    public static ScriptTable? mainTable { get; private set; }

    public ScriptState? lua { get; private set; }

    /// <summary>Starts the scripts. Their function "Start" has run when this returns; their errors leave it.</summary>
    public static void Init(string notice)
    {
        obj = new SceneObject("lua");
        obj.KeepAcrossScenes();
        instance = obj.Add<LuaManager>();
        var lua = instance.lua = new ScriptState(ScriptFileLoader.Instance.ReadFile);
        loop = obj.Add<ScriptLoop>();
        loop.Bind(lua);
        LuaBinder.Bind(lua);
        lua.Require("common/common")?.Dispose();
        ConfigOverrides.Apply(lua);
        mainTable = lua.Require("Main") ?? throw new ScriptException("The script Main returns no table.");
        using var start = mainTable.GetFunction("Start") ?? throw new ScriptException("The script Main has no function Start.");
        start.Call(notice);
    }

    /// <param name="canStr">A script expression such as "ViewType.BagView". It runs as it stands.</param>
    public static void CallOpenView(string canStr) => instance?.lua?.Run($"ViewHelper.showView({canStr})");

    /// <inheritdoc cref="CallOpenView"/>
    public static void CallCloseView(string viewName) => instance?.lua?.Run($"ViewHelper.closeView({viewName})");

    /// <summary>Shows a floating message.</summary>
    public static void CallViewHelperFunc(string msg)
    {
        using var show = FindFunction("ViewHelper", "showFlowMsg");
        show?.Call(msg);
    }

    /// <summary>Shows the killer in the view of one's own death.</summary>
    public static void CallGazeKillerFunc(Dictionary<string, string>? baseInfo, Dictionary<string, string>? weaponInfo, List<int>? skillInfo, uint playerNetID, float rebirthSeconds = 0)
    {
        using var show = FindFunction("ViewHelper", "showGazeKillerView");
        show?.Call(baseInfo, weaponInfo, skillInfo, playerNetID, rebirthSeconds);
    }

    /// <summary>The object of an open screen.</summary>
    public static SceneObject? getViewObj(string viewName) =>
        Keep(ref _GetViewObjFunc, "ViewHelper", "getShowViewObj")?.Ask<string, SceneObject?>(viewName);

    /// <summary>The local player's id; empty before the scripts know it.</summary>
    public static string GetPlayerNetId() => Keep(ref _PlayerGetIDFunc, "gGame.player", "GetPlayerNetId")?.Ask<string?>() ?? "";

    public static int GetPlayerSex() => Keep(ref _PlayerGetSexFunc, "gGame.player", "GetPlayerSex")?.Ask<int>() ?? 1;

    /// <summary>Releases at once what the scripts have let go; otherwise that happens each frame.</summary>
    public static void CollectGabarge() => instance?.lua?.Collect();

    /// <summary>A function in a global table of the scripts, for the caller to dispose; null when anything is missing.</summary>
    internal static ScriptFunction? FindFunction(string tableName, string funName)
    {
        using var table = instance?.lua?.FindTable(tableName);
        return table?.GetFunction(funName);
    }

    protected override void OnApplicationFocus(bool focused)
    {
        using var notify = mainTable?.GetFunction("OnApplicationFocus");
        notify?.Call(focused);
    }

    protected override void OnApplicationPause(bool paused)
    {
        using var notify = mainTable?.GetFunction("OnApplicationPause");
        notify?.Call(paused);
    }

    protected override void OnApplicationQuit()
    {
        using var notify = mainTable?.GetFunction("OnApplicationQuit");
        notify?.Call();
    }

    protected override void OnDestroyed() => Stop();

    /// <summary>A function that is looked up once and stays the same even when the scripts replace it.</summary>
    static ScriptFunction? Keep(ref ScriptFunction? function, string tableName, string funName) =>
        function is { IsValid: true } ? function : function = FindFunction(tableName, funName);

    void Stop()
    {
        obj = null;
        mainTable = null;
        Guard.Run(() =>
        {
            if (loop.IsAlive()) loop.Unbind();
            lua?.Dispose();
            ScriptFileLoader.Dispose();
        });
        loop = null;
        lua = null;
        instance = null;
    }
}
