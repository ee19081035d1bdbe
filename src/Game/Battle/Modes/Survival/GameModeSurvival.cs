using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>Survival: everybody fights until one player or one team is left.</summary>
public sealed partial class GameModeSurvival : GameModeBase
{
    const int DistanceStepMilliseconds = 1000;

    /// <summary>From the lobby's word that one may come back to his knock, on a slow machine.</summary>
    const float WayBackSeconds = 3;

    readonly Subscriptions listeners = new();

    /// <summary>Humans and bots, the dead too.</summary>
    [Synced(nameof(onNumPlayerChange))] public partial int numPlayers { get; set; }
    [Synced(nameof(onSurvivalCountChange))] public partial int survivalCount { get; set; }

    public override ServerErrorCode CheckClientCanConnect(CheckPlayerConnectMessage message)
    {
        var answer = AdmissionOf(message.playerId).SurvivalConnect();
        Log.log("吃鸡模式，检测是否可以连接", answer);
        return answer;
    }

    public override ServerErrorCode CheckClientCanCreatePlayer(CreatePlayerMessage message) => AdmissionOf(message.PlayerID).SurvivalCreate();

    public override ServerErrorCode CheckClientCanConnectPlayer(string? playerId) => AdmissionOf(playerId).SurvivalBind();

    public override void onServerAddListener()
    {
        listeners.Add(Events.SERVER_START_BATTLE, OnBattleStart);
        listeners.Add(Events.SERVER_ADD_PLAYER_FINISH, onServerAddPlayer);
        listeners.Add(Events.ON_PLAYER_DIE, OnPlayerDie);
        listeners.Add(Events.MAKE_PLAYER_SETTLE, OnSettle);
        listeners.Add(Events.SERVER_PLAYER_CONFIRM_ADVANCE_SETTLE, confirmAdvanceSettle);
        listeners.Add(Events.SERVER_ON_BATTLEMGR_CLEAR, onBattleManagerBeClear);
    }

    public override void onServerRemoveListener() => listeners.Clear();

    public override void onServerClear()
    {
        Log.log("生存模式，战斗结束， 战局清理");
        checkBattleEndOnEnd();
        baseBattleClear();
        clearComputerMoveDisTimer();
        TimerManager.instance.ClearTimer(reportBattleDataToLobServer);
        TimerManager.instance.ClearTimer(OfferAdvanceSettle);
    }

    void OnBattleStart()
    {
        baseBattleBegin();
        After(WayBackSeconds, KillLeavers);
        beginComputerMoveDisTimer();
    }

    /// <summary>They could have come back to the warm-up, and one may have been on his way as it ended. Until now the airship has hidden them.</summary>
    static void KillLeavers()
    {
        foreach (var leaver in CharacterManager.Humans().FindAll(static player => player.CharData.Presence == EPresence.Left)) leaver.CharDataOwner.Suicide();
    }

    void onServerAddPlayer(uint netId)
    {
        if (CharacterManager.GetAllPlayersServer() is not { } players) return;
        numPlayers = players.Count;
        survivalCount = Survivors().Count;
    }

    void beginComputerMoveDisTimer() => TimerManager.instance.Loop(DistanceStepMilliseconds, onComputerDisTimer, coverBefore: true);

    void clearComputerMoveDisTimer() => TimerManager.instance.ClearTimer(onComputerDisTimer);

    /// <summary>Adds to each human's walked distance the straight line from where he stood a second ago.</summary>
    void onComputerDisTimer()
    {
        foreach (var player in CharacterManager.Players())
        {
            var isWalking = player.CharData.IsRealPlayer && !player.CharData.isOffline && player.StateComp.CurStateType == EStateType.Alive;
            if (!isWalking) continue;
            var data = player.CharDataOwner;
            var position = player.Transform.Position;
            if (data.LastPosition != Vector3.Zero && data.LastPosition != position) data.OnMove(Vector3.Distance(data.LastPosition, position));
            data.LastPosition = position;
        }
    }
}
