using System.Collections;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>What Survival and Against share: the mode decides who gets in, bots fill the places, and players can return.</summary>
public abstract class ConnectStrategyMatch(TavrinNetworkManager manager, string playerTemplate) : ConnectStrategyBase(manager)
{
    const float RoundWaitSeconds = 0.1f;
    const int NoBotsError = 2;

    readonly SimulatedRound simulatedRound = new(manager);
    readonly HashSet<Connection> joining = [];
    bool isAICreated;

    public override void OnClientConnect(Connection connection, CheckPlayerConnectMessage message)
    {
        if (joining.Add(connection)) netMgr.StartRoutine(Join(connection, message));
    }

    public override void OnClientDisconnect(Connection connection)
    {
        if (connection.PlayerObject is not { } played) return;
        if ((played.Get<CharacterNetCore>() ?? CharacterManager.GetPlayerDataServer(played.NetId)?.CharCore) is not { } core) return;
        Log.log("玩家掉线", played.NetId, connection.Id);
        EventCenter.fire(Events.SERVER_PLAYER_DISLINKED, played.NetId, connection.Id);
        core.OnServerPlayerDisconnect();
        LoseLine(core);
    }

    public override void OnDestory() => simulatedRound.clearDebugRoundData();

    /// <summary>Who has left is not awaited, and who loads anew has another line.</summary>
    protected static void LoseLine(CharacterNetCore core)
    {
        if (core.CharData.Presence == EPresence.Plays) core.CharData.Presence = EPresence.LineLost;
    }

    protected override void CreatePlayer(Connection connection, CreatePlayerMessage message)
    {
        var code = checkClientCanCreatePlayer(message);
        // The client loads its maps while the backend is asked.
        connection.Send(new PlayerCreateRspMessage(code));
        if (code != ServerErrorCode.OK) return;
        requestPlayerMsgFromServer(message, data =>
        {
            // His place may have gone to a bot while the backend was asked.
            if (checkClientCanCreatePlayer(message) != ServerErrorCode.OK) return;
            if (SpawnCharacter(playerTemplate, data, "创建玩家网络实体") is { } core) OnLoading(core);
            checkCreateAI();
        });
    }

    protected override ServerErrorCode Bind(Connection connection, string playerId, CharacterNetCore core)
    {
        var code = checkClientCanConnectPlayer(playerId);
        if (code != ServerErrorCode.OK) return code;
        var isReconnect = core.CharData.hasConnectClient;
        if (isReconnect) core.CharData.SetReconnectState(true);
        else core.CharData.ConnectClient();
        core.CharData.Presence = EPresence.Plays;
        Link(connection, core, isReconnect);
        return ServerErrorCode.OK;
    }

    /// <summary>Makes the connection the owner of what the player plays now.</summary>
    protected abstract void Link(Connection connection, CharacterNetCore core, bool isReconnect);

    protected static void LinkCharacter(Connection connection, CharacterNetCore core, bool isReconnect)
    {
        MakePlayerObject(connection, core.Identity);
        AnnounceLink(connection, core);
        if (!isReconnect) return;
        Log.log("客户端玩家重连", core.NetId);
        core.OnServerPlayerReconnect();
        EventCenter.fire(Events.SERVER_PLAYER_RECONNECT, core.NetId);
    }

    protected abstract bool WantsBots { get; }

    protected abstract void AddBots(CreatePlayerMessage[] bots);

    IEnumerator Join(Connection connection, CheckPlayerConnectMessage message)
    {
        var answer = netMgr.createPlayerConnnectMsg();
        if (!ServerConst.Settings.runOnGSE)
        {
            var playerId = message.playerId ?? "";
            simulatedRound.onPlayerRequestConnect(playerId);
            while (!simulatedRound.canEnterBattle && connection.IsOpen) yield return Wait.Seconds(RoundWaitSeconds);
            answer = answer with { isDebugRound = true, debugRoundId = netMgr.runServerData.roundId, debugSelfTeamId = simulatedRound.getDebugRoundTeamData(playerId) };
        }
        joining.Remove(connection);
        connection.Send(answer with { code = gameStateCheckCanConnect(message) });
    }

    /// <summary>Once a battle, when the first human stands in it.</summary>
    void checkCreateAI()
    {
        if (isAICreated || !ServerConst.Settings.EnableAI) return;
        isAICreated = true;
        if (!WantsBots) return;
        ServerHttpManager.Instance.RequestBattleAIDataModel(netMgr.runServerData.roundId, netMgr.runServerData.aiNum, bots =>
        {
            if (IsOver) return;
            if (bots != null)
            {
                AddBots(bots);
                return;
            }
            Log.logError("请求AI数据失败，禁止进入战斗, 退到登陆界面");
            netMgr.StopHostAndReturnToLogin(NoBotsError);
        });
    }
}
