using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Net;

/// <summary>Starts and stops the battle's network, and chooses address and port.</summary>
public sealed class NetworkController : Component
{
    TavrinNetworkManager networkMgr = null!;

    /// <summary>The test server of the client's settings.</summary>
    internal static string FixedAddress => string.IsNullOrEmpty(ClientConst.battleHostIP) ? "localhost" : ClientConst.battleHostIP;

    /// <summary>False when the port is taken, or the run data name no battle.</summary>
    public bool StartServer(RunServerDataModel serverData)
    {
        networkMgr.Port = ServerConst.Settings.runOnGSE ? GSEServer.NetPort : GSEServerPortFinder.GetFirstAvailablePort();
        return networkMgr.Server_SetRunData(serverData) && networkMgr.StartServer();
    }

    public void StopServer() => networkMgr.StopServer();

    public void StartHost(int enterModel)
    {
        if (networkMgr.Server_SetRunData(ServerConst.GetServerData())) networkMgr.StartHost();
    }

    public void StopHost() => networkMgr.StopHost();

    /// <summary>Connects to the matched server, or else to the test server of the client's settings.</summary>
    public void StartClient(bool isRealMatch)
    {
        if (!isRealMatch || ClientConst.forceBattleServer)
        {
            networkMgr.NetworkAddress = FixedAddress;
            networkMgr.Port = ClientConst.battleHostPort != 0 ? ClientConst.battleHostPort : GSEServerPortFinder.DefaultPort;
        }
        else if (CharacterDataManager.instance is { HasPlayerSession: true } match)
        {
            networkMgr.NetworkAddress = match.IpAddress;
            networkMgr.Port = match.Port;
        }
        else
        {
            Log.logError("真实匹配，PlayerSessionID不能为空");
            Refuse(AdmissionTexts.Refused);
            return;
        }

        Log.log("连接战斗服", networkMgr.NetworkAddress, networkMgr.Port);
        if (networkMgr.CanReachServer()) networkMgr.StartClient();
        else Refuse(AdmissionTexts.CannotConnect);
    }

    public void StopClient() => networkMgr.StopClient();

    static void Refuse(int text) => EventCenter.fire(Events.QUITE_BATTLE_SCENE_FORCE, LanguageUtil.GetDescTextByKey(text), false, canIsTriggerLuaBoo: true);

    protected override void OnCreated() => networkMgr = Get<TavrinNetworkManager>()!;
}
