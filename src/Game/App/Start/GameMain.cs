using System.Collections;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Lobby;
using Tavrin.Render;
using Tavrin.Social;
using Tavrin.Tools;
using Tavrin.Ui;
using Tavrin.View;
using LuaHelper = Tavrin.Content.LuaHelper;

namespace Tavrin.App;

/// <summary>The client itself: starts everything in its order, and gives the content and the scripts their frames.</summary>
public sealed partial class GameMain : MonoSingleton<GameMain>
{
    const float DebugButtonWidth = 150, DebugButtonHeight = 60;

    public Camera? UICamera;
    public Canvas? MainCanves;
    public Canvas? UIRootCanvas;
    /// <summary>Covers the screen until the lobby opens.</summary>
    public SceneObject? imageFirst;
    public bool hideAllDebug;
    public bool pcGmSwitch = true;

    ResCheck? resChecker;

    /// <summary>This client has the debug buttons, the GM panel behind them, and the debug texts of the HUD.</summary>
    public bool AllowsGm => pcGmSwitch && !hideAllDebug && ClientConst.ShowGM();

    /// <summary>A new object from a template, at the root of the scene.</summary>
    public SceneObject? loadManager(string path) => ResHelper.LoadGameObject(path);

    public void initManager() { }

    /// <summary>Ends what must not outlive the program. It can run twice: scripts end the game with it, and then it ends.</summary>
    public void onApplicationQuit()
    {
        Log.log("-----------------------onApplicationQuit-----------------------");
        LuaHelper.CallLuaFunc("Main", "onApplicationQuit");
        DriverMgr.Instance.Destory();
        TcpSocketClient.GetInstance().CloseSocket();
    }

    protected override void OnCreated()
    {
        SceneObject.KeepAcrossScenes();
        imageFirst = Scenes.FindObject("Canvas/top/imgFirst");
        UICamera = Scenes.FindObject("uicamera")?.Get<Camera>();
        MainCanves = UIRootCanvas = Scenes.FindObject("Canvas")?.Get<Canvas>();
        UICamera?.SceneObject.KeepAcrossScenes();
        UIRootCanvas?.SceneObject.KeepAcrossScenes();
        ScreenResizeHelper.Init();
        resChecker = Get<ResCheck>();
    }

    protected override void OnStart() => StartRoutine(Begin());

    IEnumerator Begin()
    {
        Log.log("tavrin begin");
        yield return EngineConstant.waitForEndOfFrame;
        Action[] steps =
        [
            MobileInfo.Init,
            TavrinQualitySettings.Init,
            EventCenter.Instance.init,
            PoolHelper.InitPoolHelper,
            DriverMgr.Instance.Init,
            AntiAddictionMgr.Instance.Init,
            // Reads the settings, opens the content and runs the scripts.
            () => resChecker?.CheckRes(),
            () => AudioMgr.instance?.Init(),
            () => loadManager("Assets/GameAssets/Config/Managers/Reporter.prefab"),
            () => loadManager("Assets/GameAssets/Config/Managers/Test.prefab"),
            () => AudioMgr.instance?.GetBlueToothState(),
            () => SDKHelper.getPhoneInstance().SetScreenCallback(),
            () => SceneObject.GetOrAdd<ShowGameFps>(),
        ];
        foreach (var step in steps) Guard.Run(step, this);
    }

    protected override void OnFrame()
    {
        ResManager.OnUpdate();
        LuaFuncManager.Instance.Update();
    }

    protected override void OnDebugGui()
    {
        if (!AllowsGm) return;
        DebugGui.Space(30);
        if (DebugGui.Button("CONSOLE", DebugButtonWidth, DebugButtonHeight)) Scenes.FindComponent<Reporter>()?.Show();
        DebugGui.Space(30);
        if (DebugGui.Button("GM", DebugButtonWidth, DebugButtonHeight)) LuaHelper.CallLuaFunc("Test", "showGmView");
        DebugGui.Space(30);
        if (!DebugGui.Button("DeviceInfo", DebugButtonWidth, DebugButtonHeight)) return;
        EngineLog.Info("Click  Btn");
        MobileInfo.Init();
    }

    protected override void OnApplicationPause(bool paused) =>
        Log.log("-----------------------OnApplicationPause-----------------------", paused);

    protected override void OnApplicationFocus(bool focused) =>
        Log.log("-----------------------OnApplicationFocus-----------------------", focused);

    protected override void OnApplicationQuit() => onApplicationQuit();
}
