using Tavrin.App;
using Tavrin.Character;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.Battle;

/// <summary>The rules of one battle: who may join, when it begins and ends, and how its players settle.</summary>
public abstract partial class GameModeBase : NetWorkBehaviourBase
{
    [Synced] public partial EPlayMode playMode { get; set; } = EPlayMode.None;
    [Synced] public partial bool battleHasBegin { get; set; }
    [Synced] public partial bool battleHasEnd { get; set; }

    /// <summary>On the server, in seconds since 1970.</summary>
    public int roundStartTimeStamp { get; private set; }

    /// <inheritdoc cref="roundStartTimeStamp"/>
    public int roundEndTimeStamp { get; private set; }

    /// <summary>The backend's id of this battle. While it is empty, nothing is reported.</summary>
    public string RoundId { get; private set; } = "";

    /// <summary>The server has decided that the battle is over.</summary>
    public bool serverHasSettle { get; private set; }

    /// <summary>Nobody's health changes any more.</summary>
    public bool IsSettle { get; private set; }

    /// <summary>On the server: a living player's line broke, and he may come back.</summary>
    public virtual bool HasAbsentPlayer => !battleHasEnd && CharacterManager.Humans().Exists(static player => player.CharData.isOffline && !player.CharDataOwner.CheckIsDie());

    /// <summary>May a client connect?</summary>
    public virtual ServerErrorCode CheckClientCanConnect(CheckPlayerConnectMessage message) => ServerErrorCode.OK;

    /// <summary>May it create its player?</summary>
    public virtual ServerErrorCode CheckClientCanCreatePlayer(CreatePlayerMessage message) => ServerErrorCode.OK;

    /// <summary>May it take control of its player?</summary>
    public virtual ServerErrorCode CheckClientCanConnectPlayer(string? playerId) => ServerErrorCode.OK;

    public override void onServerInit()
    {
        if (TavrinNetworkManager.Instance is not { } network) return;
        playMode = network.curPlayMode;
        setRoundData(network.runServerData.roundId);
        StartRoutine(WatchLines());
    }

    public void setRoundData(string? roundId) => RoundId = roundId ?? "";

    public bool checkNeedSendHttpData() => RoundId != "";

    public void callServerHasSettle() => serverHasSettle = IsSettle = true;

    /// <summary>Tells everybody that the battle is over, the spectators too.</summary>
    public void callAllPlayersToSettle()
    {
        if (ServerOff()) return;
        Log.log("通知所有存活的玩家进行结算");
        foreach (var player in CharacterManager.Humans()) callAsignPalyerToSettle(player.PlayedBy);
        BattleHelper.GetNetManager<WatchBattleManager>()?.CallAllSoulToSettle();
    }

    /// <param name="connection">Null for a bot and for a player who is offline: nothing is sent.</param>
    /// <param name="isActiveQuit">He settles on his own, while the battle goes on.</param>
    public void makePlayerToSettle(Connection? connection, bool isActiveQuit)
    {
        if (connection != null) TargetRpc_callBeginSettle(connection, isActiveQuit);
    }

    /// <inheritdoc cref="makePlayerToSettle"/>
    public void callAsignPalyerToSettle(Connection? connection, bool isActiveQuit = false) => makePlayerToSettle(connection, isActiveQuit);

    /// <summary>The server has to go: whoever plays gets his result now.</summary>
    public virtual void EndAsItStands() { }

    public void sendBattleEndDataToLobServer()
    {
        repairPlayerEndTimeStamp();
        reportBattleDataOnBattleEnd();
    }

    protected void baseBattleBegin()
    {
        battleHasBegin = true;
        BattleClock.Set();
        roundStartTimeStamp = BattleClock.Now;
        sendBattleBeginToGoServer();
        Log.log("战斗开始", roundStartTimeStamp);
    }

    protected void baseBattleEnd()
    {
        battleHasEnd = true;
        roundEndTimeStamp = BattleClock.Now;
        // Whoever leaves the warm-up alone has played nothing.
        if (battleHasBegin) sendBattleEndDataToLobServer();
        EventCenter.fire(Events.SERVER_END_BATTLE);
        if (NetworkServer.IsActive) Rpc_ClientEnd();
    }

    protected void baseBattleClear()
    {
        sendBattleFinishToGoServer();
        StopAllRoutines();
    }

    /// <summary>What the admission rules need to know of the battle and of the player who asks.</summary>
    protected Admission AdmissionOf(string? playerId) => new(
        HasBegun: battleHasBegin,
        HasEnded: battleHasEnd,
        IsServerReady: BattleHelper.GetNetManager<BattleManager>() != null,
        IsKnown: CharacterManager.GetCharacterDataServerByPlayerUID(playerId ?? "") != null);

    void sendBattleBeginToGoServer()
    {
        if (checkNeedSendHttpData()) ServerHttpManager.Instance.SendBattleStart(RoundId);
    }

    void sendBattleFinishToGoServer()
    {
        if (checkNeedSendHttpData()) ServerHttpManager.Instance.SendFinishBattle(RoundId);
    }
}
