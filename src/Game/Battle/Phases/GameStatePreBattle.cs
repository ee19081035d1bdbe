using System.Collections;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>Survival's warm-up: waits for enough players, then counts down to the battle.</summary>
public sealed partial class GameStatePreBattle : GameStateBase
{
    int beginCountDownNum = 1;
    bool isStartCountDown;

    /// <summary>Seconds.</summary>
    [Synced(nameof(UpdateRemainReadyTime))] public partial int remainTime { get; set; } = 60;

    /// <summary>Clients show the circle around the ready area.</summary>
    [Synced(nameof(planeColliderIsShowChange))] public partial bool planeColliderIsShow { get; set; }

    public override void onServerInit()
    {
        if (TavrinNetworkManager.Instance is { } network)
        {
            beginCountDownNum = network.runServerData.minPlayer;
            if (Configs.BattleModel.TryGetValue(network.modelID, out var model)) remainTime = model.PreBattleTime;
            Log.log("当前热身时间", remainTime);
        }
        planeColliderIsShow = true;
    }

    public override void onServerAddListener()
    {
        EventCenter.register(Events.SERVER_PLAYER_LINKED, checkCountDown);
        EventCenter.register(Events.SERVER_ADD_PLAYER_FINISH, onPlayerAddOver);
    }

    public override void onServerRemoveListener()
    {
        EventCenter.unRegister(Events.SERVER_PLAYER_LINKED, checkCountDown);
        EventCenter.unRegister(Events.SERVER_ADD_PLAYER_FINISH, onPlayerAddOver);
    }

    public override void onServerClear()
    {
        StopAllRoutines();
        planeColliderIsShow = false;
        EventCenter.fire(Events.GAME_STATE_PREBATTLE_CLIENT_CLEAR);
    }

    void onPlayerAddOver(uint netId) => CharacterManager.GetCharacterServer(netId)?.StateComp.ChangeCharState(EStateType.Ready, ESubStateType.None);

    /// <summary>Bots count, but only a human's arrival makes it look: bots that come after the last one start nothing.</summary>
    void checkCountDown(uint netId, int connectionId)
    {
        if (isStartCountDown) return;
        var players = CharacterManager.GetAllPlayersServer()?.Count ?? 0;
        Log.log("热身阶段, 当前玩家数量", players, beginCountDownNum);
        if (players < beginCountDownNum) return;
        isStartCountDown = true;
        Log.log("人数满足要求，开始倒计时");
        StartReadyCountDown();
    }

    void StartReadyCountDown()
    {
        if (ServerOff()) return;
        StartRoutine(CountDown());
    }

    IEnumerator CountDown()
    {
        while (remainTime > 0)
        {
            yield return Wait.Seconds(1);
            remainTime--;
        }
        BattleHelper.GetNetManager<BattleManager>()?.StateManager.ChangeState(eGameState.GameStateBattle);
    }
}
