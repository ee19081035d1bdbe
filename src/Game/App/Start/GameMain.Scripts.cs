using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Social;
using LuaHelper = Tavrin.Content.LuaHelper;

namespace Tavrin.App;

/// <summary>What the scripts and the phone call.</summary>
public sealed partial class GameMain
{
    /// <summary>The scripts have finished their own start.</summary>
    public void OnGameStart()
    {
        Log.log("当游戏初始化完成");
        EventCenter.fire(Events.ON_GAME_LOAD_OVER);
        TalkRealTimeMgr.instance.Init();
        ConfigsHelper.Instance.ClientInitConfigHelper();
    }

    /// <summary>The lobby opens: the logos and the cover go. Later calls do nothing.</summary>
    public void OnEnterLobby()
    {
        closeSceneEntrance();
        destoryFirstImage();
    }

    public void closeSceneEntrance() => ClientEntrance.Instance?.OnGameBegin();

    public void destoryFirstImage()
    {
        if (imageFirst.IsAlive()) imageFirst.DestroyNow();
        imageFirst = null;
    }

    /// <summary>The scripts end the game.</summary>
    public void OnQuenApplicationQuit() => onApplicationQuit();

    /// <summary>The phone's screen went on. Like the next two, it may come on any thread.</summary>
    public void OnScreenOpen() => OnMainThread(static () => Log.log("-----------------------OnScreenOpen-----------------------"));

    /// <summary>The phone's screen went off.</summary>
    public void OnScreenLocked() => OnMainThread(static () =>
    {
        Log.log("-----------------------OnScreenLocked-----------------------");
        LuaHelper.CallLuaFunc("Main", "onScreenLocked");
    });

    /// <summary>The user unlocked the phone.</summary>
    public void OnScreenUnLocked() => OnMainThread(static () =>
    {
        Log.log("-----------------------OnScreenUnLocked-----------------------");
        LuaHelper.CallLuaFunc("Main", "onScrreenUnlocked");
    });

    static void OnMainThread(Action action)
    {
        if (MainThread.IsCurrent) action();
        else Loom.QueueOnMainThread(action);
    }
}
