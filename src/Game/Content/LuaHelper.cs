using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Content;

/// <summary>
/// Calls into the lobby scripts by name. Where the scripts don't run, or lack the table or function, nothing happens
/// and the answer is null or empty. The class of this name in <c>Lobby</c> only carries the link's events.
/// </summary>
public static class LuaHelper
{
    public static void CallLuaFunc(string tableName, string funName)
    {
        using var function = LuaManager.FindFunction(tableName, funName);
        function?.Call();
    }

    /// <summary>Tells the scripts which simulated round this is, and keeps its ids.</summary>
    public static void DebugRoundSetData(string playerId, string roundId, string teamId)
    {
        try
        {
            using var function = LuaManager.FindFunction("MatchController", "setDebugRoundData");
            function?.Call(playerId, roundId, teamId);
        }
        finally
        {
            CharacterDataManager.instance?.SetDebugRoundData(playerId, roundId, teamId);
        }
    }

    public static void ReqAddFriend(string uid, string name)
    {
        using var controller = LuaManager.instance?.lua?.FindTable("FriendController.instance");
        using var function = controller?.GetFunction("addFriend");
        function?.Call(controller, uid, name);
    }

    /// <summary>Shows a message box whose buttons call the actions.</summary>
    /// <param name="isOver">Asked in each frame: what the box tells no longer holds, so it goes by itself.</param>
    public static void ShowMessageView(string msg, Action confirmAction, Action? cancelAction, Func<bool>? isOver = null)
    {
        using var function = LuaManager.FindFunction("ViewHelper", "showMessageViewForHost");
        function?.Call(msg, confirmAction, cancelAction, isOver);
    }

    public static void ShowBuffDescView(int canCfgId)
    {
        using var function = LuaManager.FindFunction("ViewHelper", "showBuffDescView");
        function?.Call(canCfgId);
    }

    public static void ShowAgainstBattleStateView() => CallLuaFunc("ViewHelper", "showAgainstStateView");

    public static void showAgainstStateViewToSettle() => CallLuaFunc("ViewHelper", "showAgainstStateViewToSettle");

    /// <summary>Loads a player's picture into a widget.</summary>
    public static void ShowImgHeadIcon(Component imgHeadIcon, string url)
    {
        using var function = LuaManager.FindFunction("PlayerHelper", "setPlayerHeadImgUrl");
        function?.Call(imgHeadIcon, url);
    }

    public static void ShowWaitingView(bool autoHide, string tip)
    {
        using var function = LuaManager.FindFunction("ViewHelper", "showWaitView");
        function?.Call(autoHide, tip);
    }

    public static void HideWaitingView() => CallLuaFunc("ViewHelper", "hideWaitView");

    public static SceneObject? GetGameObjectByViewName(string viewName)
    {
        using var function = LuaManager.FindFunction("LuaUtil", "getShowViewGameobject");
        return function?.Ask<string, SceneObject?>(viewName);
    }

    /// <inheritdoc cref="LuaManager.CallOpenView"/>
    public static void CallOpenView(string viewName) => LuaManager.CallOpenView(viewName);

    /// <inheritdoc cref="LuaManager.CallOpenView"/>
    public static void CallCloseView(string viewName) => LuaManager.CallCloseView(viewName);

    /// <inheritdoc cref="LuaManager.CallViewHelperFunc"/>
    public static void CallShowFlowMsg(string msg) => LuaManager.CallViewHelperFunc(msg);

    /// <summary>Shows a row of the screen texts as a floating message.</summary>
    internal static void ShowFlowText(int textId) => CallShowFlowMsg(LanguageUtil.GetDescTextByKey(textId));

    /// <inheritdoc cref="LuaManager.getViewObj"/>
    public static SceneObject? CallGetViewObj(string canView) => LuaManager.getViewObj(canView);

    /// <inheritdoc cref="LuaManager.GetPlayerNetId"/>
    public static string CallGetPlayerNetId() => LuaManager.GetPlayerNetId();

    /// <summary>Opens a pack for the scripts, which close it. Null when there is no such file.</summary>
    public static Pack? GetLuaTexts(string path)
    {
        if (File.Exists(path)) return Pack.Open(path);
        Log.logError("该bundle不存在", path);
        return null;
    }
}
