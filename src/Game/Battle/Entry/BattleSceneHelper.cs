using System.Collections;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Render;
using Tavrin.Ui;
using Tavrin.View;
using Tavrin.World;

namespace Tavrin.Battle;

/// <summary>The client's way into a battle and out of it. The scripts call its four steps in their order.</summary>
public static class BattleSceneHelper
{
    /// <summary>Seconds; longer than <see cref="ResHelper.UnloadAll"/> takes.</summary>
    const float TidyPause = 1.5f;
    /// <summary>The player is shown this number. The log names the file and what is wrong in it.</summary>
    const int NoSettingsError = 3;

    const string PrefabNetworkManagerUrl = ServerPlatformBase.PrefabNetworkManagerUrl;
    const string PrefabNetworkManagerHostUrl = "Common/Prefabs/Network/NetworkManagerHost";

    public static BattleEnterModel EnterModel = BattleEnterModel.RealMatch;
    public static bool IsInBattleScene;
    public static bool NetworkHasBegin;

    static NetworkController? networkCtrl;
    static SceneObject? networkObj;
    static bool isOnEnterBattleProcess;

    /// <summary>The warm-up is over.</summary>
    public static bool IsFight => MatchRules.IsFight;

    static BattleSceneHelper() => Statics.OnReset(() =>
    {
        EnterModel = BattleEnterModel.RealMatch;
        IsInBattleScene = NetworkHasBegin = isOnEnterBattleProcess = false;
        networkCtrl = null;
        networkObj = null;
    });

    public static void EnterBattleScene(BattleEnterModel model)
    {
        if (networkObj.IsAlive())
        {
            Log.logError("已经在战斗中了");
            return;
        }
        BeforeEnterBattle();
        IsInBattleScene = true;
        EnterModel = model;
        switch (model)
        {
            case BattleEnterModel.TrainTest: EnterAsHost("1002-9"); break;
            case BattleEnterModel.SingleTest: EnterAsHost("1001-9"); break;
            case BattleEnterModel.AgainstSingleTest: EnterAsHost("1003-13"); break;
            case BattleEnterModel.MutilTest: EnterAsClient(isRealMatch: false); break;
            case BattleEnterModel.RealMatch: EnterAsClient(isRealMatch: true); break;
        }
    }

    /// <summary>The maps are loaded: fills the pools, and lets go of what only the lobby needed.</summary>
    public static void AfterEnterBattle()
    {
        if (!isOnEnterBattleProcess) return;
        Log.log("资源管理：AfterEnterBattle");
        isOnEnterBattleProcess = false;
        BattleResManager.PreLoadBattleAssets();
        Rehearsal.Finish();
        UnloadUnusedAssets();
    }

    public static void BeforeExitBattle()
    {
        Log.log("BeforeExitBattle");
        NetworkHasBegin = IsInBattleScene = false;
        PoolHelper.ClearAllPrefab();
        GoodsColliderPool.Instance.Clear();
        GoodsColliderPool.Instance.MarkBattleOver();
    }

    public static void ExitBattleScene()
    {
        Log.log("ExitBattleScene");
        // The HUD would stand over nothing: the lobby comes with the next frame.
        Graphics.KeepPicture();
        if (networkCtrl.IsAlive())
        {
            if (CommonConst.isHost) networkCtrl.StopHost();
            else networkCtrl.StopClient();
            networkObj!.DestroyNow();
        }
        networkCtrl = null;
        networkObj = null;
        // The next battle may be another server's.
        CommonConst.isServer = CommonConst.isHost = false;
        AudioMgr.instance?.RefreshLobbyListener();
        CharacterDataManager.instance?.ClearMatchData();
        UnloadUnusedAssets();
        CoroutineMgr.instance.StartCoroutine(nameof(GiveBackMemory), GiveBackMemory());
    }

    /// <summary>Each step has a frame of its own, and none is taken once the next battle has begun.</summary>
    static IEnumerator GiveBackMemory()
    {
        yield return Wait.Seconds(TidyPause);
        if (IsInBattleScene) yield break;
        // Scripts and game hold each other's objects, so one round does not free them all.
        ResHelper.UnloadAll();
        yield return Wait.Seconds(TidyPause);
        if (!IsInBattleScene) ProcessMemory.GiveBack();
    }

    static void BeforeEnterBattle()
    {
        Log.log("BeforeEnterBattle");
        isOnEnterBattleProcess = true;
        // Right after the start the entry scene is still on its way out, and would take the battle with it.
        if (Scenes.Find("ClientMain") is { } main) Scenes.Active = main;
        CommonTool.ForgetWeapons();
        CustomSettingData.Instance.LoadCurSolution();
        AudioMgr.instance?.ClearAudioAssets();
        PoolHelper.ClearAllPrefab();
        GoodsColliderPool.Instance.MarkBattleBegin();
        ConfigsHelper.Instance.WarmupBattleConfigs();
    }

    static void EnterAsClient(bool isRealMatch)
    {
        CommonConst.isHost = false;
        loadNetworkObj(isHost: false);
        networkCtrl?.StartClient(isRealMatch);
        callNetworkBegin();
    }

    static void EnterAsHost(string matchCode)
    {
        CommonConst.isHost = true;
        var isLoaded = ServerMain.instance.loadAllConfig(() =>
        {
            CommonConst.isServer = true;
            ChooseHostSettings(matchCode);
            loadNetworkObj(isHost: true);
            networkCtrl?.StartHost((int)EnterModel);
            callNetworkBegin();
        });
        if (!isLoaded) EventCenter.fire(Events.HOST_DEBUG_BATTLE_ERROR, NoSettingsError, canIsTriggerLuaBoo: true);
    }

    static void ChooseHostSettings(string matchCode)
    {
        ServerConst.Settings.runOnGSE = false;
        ServerConst.Settings.minPlayersOneRoom = 1;
        ServerConst.Settings.realPlayerCount = 1;
        ServerConst.Settings.goServerIp = CharacterDataManager.instance?.GoServerIp ?? "";
        ServerConst.Settings.mathCode = matchCode;
        if (EnterModel == BattleEnterModel.SingleTest)
        {
            ServerConst.Settings.aiPlayerCount = 49;
            ServerConst.Settings.EnableAI = true;
            ServerConst.Settings.enableParachuting = true;
        }
        ServerConst.ApplyOverrides();
    }

    static void loadNetworkObj(bool isHost)
    {
        networkObj = BattleHelper.CreateResourcePrefab(isHost ? PrefabNetworkManagerHostUrl : PrefabNetworkManagerUrl);
        networkCtrl = networkObj?.Get<NetworkController>();
    }

    /// <summary>Unless the start failed, and the scripts have left already.</summary>
    static void callNetworkBegin() => NetworkHasBegin = networkObj.IsAlive();

    static void UnloadUnusedAssets()
    {
        Log.log("清除无用的资源");
        ResHelper.UnloadAll();
    }
}
