/*
 * Decides what happens when a client's connection ends. OnClientDisconnect leaves the battle if no
 * connection was ever made; otherwise clientCheckReconnect asks the player, and reconnectConfirm
 * leads to StartClient and through the admission steps again. clientIsReconnect is true from the
 * question until onLocalPlayerStart or reconnectCancel clears it, and the map code reads it to
 * decide whether the scenes stay.
 */
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Net;

// A client whose connection broke is offered the same road again, three times.
public sealed partial class TavrinNetworkManager
{
    const int MostReconnects = 3;
    const int NoNetworkMilliseconds = 500;

    bool clientIsReconnect;
    /// <summary>Since the last success.</summary>
    int reconnnectCount;
    /// <summary>Shows the map while the player's own objects are gone.</summary>
    SceneObject? fpCameraObj;

    protected override void OnClientDisconnect(Connection? connection)
    {
        m_IsConnectSuccessBoo = false;
        if (clientHasConnectServer)
        {
            Log.logError("已连接过服务器，但是连接被断开了，网络不稳定，或者服务器被关闭了");
            clientCheckReconnect();
        }
        else
        {
            Log.logError("未连接过服务器，连接超时，很可能是服务器未启动");
            LeaveBattle(LanguageUtil.GetDescTextByKey(AdmissionTexts.NeverConnected));
        }
        base.OnClientDisconnect(connection);
    }

    void clientCheckReconnect()
    {
        // The count rises with each confirmed attempt. At 0, 1 and 2 the question is shown; a
        // break after the third attempt finds 3 and leaves the battle.
        if (reconnnectCount >= MostReconnects)
        {
            LeaveBattle(LanguageUtil.GetDescTextByKey(AdmissionTexts.ServerNotReady));
            return;
        }
        clientIsReconnect = true;
        handleReconnectCamera();
        LuaHelper.HideWaitingView();
        LuaHelper.ShowMessageView(LanguageUtil.GetDescTextByKey(AdmissionTexts.ReconnectQuestion), reconnectConfirm, reconnectCancel);
    }

    void handleReconnectCamera()
    {
        // A camera kept from an earlier break is used again. Otherwise the tagged one is detached
        // from its parent, so that it does not go when the parent is destroyed.
        if (fpCameraObj.IsAlive() || Scenes.FindByTag(ETag.FpCamera) is not { } camera) return;
        fpCameraObj = camera;
        camera.Active = true;
        camera.Transform.SetParent(null);
        camera.KeepAcrossScenes();
    }

    public void reconnectConfirm()
    {
        if (!this.IsAlive()) return;
        // Without a network the attempt is not counted; the message shown after 500 ms has
        // reconnectCancel as its confirm action.
        if (!CanReachServer())
        {
            TimerManager.instance.Once(NoNetworkMilliseconds, ShowNoNetwork, coverBefore: true);
            return;
        }
        reconnnectCount++;
        EventCenter.fire(Events.CLIENT_RECONNECT_CONFIRM, canIsTriggerLuaBoo: true);
        LuaHelper.ShowWaitingView(autoHide: false, LanguageUtil.GetDescTextByKey(AdmissionTexts.Reconnecting));
        beginReconnect();
    }

    public void reconnectCancel()
    {
        clientIsReconnect = false;
        EventCenter.fire(Events.CLIENT_RECONNECT_CANCEL, canIsTriggerLuaBoo: true);
    }

    void ShowNoNetwork() => LuaHelper.ShowMessageView(LanguageUtil.GetDescTextByKey(AdmissionTexts.NoNetwork), reconnectCancel, null);

    void beginReconnect()
    {
        Log.log("开始战斗内重连");
        StartClient();
    }

    void onLocalPlayerStart(bool isWatching)
    {
        if (!clientIsReconnect) return;
        clientIsReconnect = false;
        Log.log("战斗内重连成功");
        reconnnectCount = 0;
        destoryFpCamera();
    }

    void destoryFpCamera()
    {
        if (fpCameraObj.IsAlive()) fpCameraObj.Destroy();
        fpCameraObj = null;
    }
}
