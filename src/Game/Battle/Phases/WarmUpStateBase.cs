using System.Collections;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Net;

namespace Tavrin.Battle;

/// <summary>A phase before the battle: whoever comes is ready, and once there are enough of them it counts down.</summary>
public abstract class WarmUpStateBase : GameStateBase
{
    bool isStartCountDown;

    /// <summary>The round waits for so many players before it counts down.</summary>
    static int beginCountDownNum => TavrinNetworkManager.Instance?.runServerData.minPlayer ?? 1;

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

    /// <summary>The length of the countdown.</summary>
    protected int ReadWarmUpSeconds(int usualSeconds)
    {
        if (TavrinNetworkManager.Instance is not { } network) return usualSeconds;
        var seconds = Configs.BattleModel.GetValueOrDefault(network.modelID)?.PreBattleTime ?? usualSeconds;
        Log.log("当前热身时间", seconds);
        return seconds;
    }

    protected virtual void onPlayerAddOver(uint netId) =>
        CharacterManager.GetCharacterServer(netId)?.StateComp.ChangeCharState(EStateType.Ready, ESubStateType.None);

    /// <summary>Ends by beginning the next phase.</summary>
    protected abstract IEnumerator CountDown();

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
        if (!ServerOff()) StartRoutine(CountDown());
    }
}
