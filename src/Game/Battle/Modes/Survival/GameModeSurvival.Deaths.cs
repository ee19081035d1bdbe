using Tavrin.App;
using Tavrin.Character;
using Tavrin.View;

namespace Tavrin.Battle;

// On the server: what each death means for the victim and for the battle.
public sealed partial class GameModeSurvival
{
    /// <summary>Reports and offers wait until all that a death causes has happened.</summary>
    const int SettleDownFrames = 5;

    bool isSettle;
    bool hasNoticeAdvanceSettle;

    /// <summary>Ends the battle, unless it has ended.</summary>
    public void checkBattleEndOnEnd() => doServerSettle();

    void onBattleManagerBeClear() => doServerSettle();

    void OnPlayerDie(uint victimId)
    {
        if (ServerOff() || serverHasSettle || CharacterManager.GetCharacterServer(victimId) is not { } victim) return;
        isSettle = checkGameSettle();
        var data = victim.CharDataOwner;
        Log.log("玩家死亡", data.killerWeaponID, data.PlayerId, victimId, data.killerId);
        Log.log("战斗是否结束", isSettle);
        var isHuman = victim.CharData.IsRealPlayer;
        if (isHuman || isSettle) TimerManager.instance.FrameOnce(SettleDownFrames, reportBattleDataToLobServer);

        var isOver = isSettle || (isHuman && BattleHelper.GetNetManager<WatchBattleManager>()?.CheckHasRealPlayer(victimId) == false);
        if (isOver)
        {
            doServerSettle();
            After(GazeSeconds, Rpc_ClientEnterSettle);
        }
        if (isHuman) ShowDeath(victim, then: () => EnterWatchState(victimId));
        else if (!isOver && victim.CharData.IsBeWatch) BattleHelper.GetNetManager<WatchBattleManager>()?.ChangeWatcherOnBeWatcherDied(victimId);
    }

    /// <summary>Counts the survivors, and says whether the battle is over.</summary>
    bool checkGameSettle()
    {
        var survivors = Survivors();
        survivalCount = survivors.Count;
        if (IsDecided(survivors)) return true;
        if (SurvivalRules.AreFewLeft(MatchRules.IsSolo, survivors.Count)) callAllSurvivePlayerToAdvanceSettle();
        return false;
    }

    /// <summary>Whether the battle would be over without him.</summary>
    public static bool IsLastEnemy(CharacterNetCore player) => IsDecided(Survivors().FindAll(other => other != player));

    static bool IsDecided(List<CharacterNetCore> survivors) =>
        SurvivalRules.IsDecided(MatchRules.IsSolo, survivors.Count, survivors.Select(static player => player.CharData.TeamId).Distinct().Count());

    void doServerSettle()
    {
        if (battleHasEnd) return;
        Log.log("吃鸡模式，通知战斗结束");
        callServerHasSettle();
        baseBattleEnd();
        AfterReports(callAllPlayersToSettle);
    }

    /// <summary>Shows a human victim his killer. What follows waits for that, or until he skips it.</summary>
    void ShowDeath(CharacterNetCore victim, Action then)
    {
        if (BattleHelper.GetNetManager<PlayerGazeManager>() is not { } gaze)
        {
            After(GazeSeconds, then);
            return;
        }
        gaze.StartTimer(victim.NetId, then.Invoke);
        if (victim.CharData.Presence == EPresence.Left) return;
        var data = victim.CharDataOwner;
        gaze.StartEnterGazeState(victim.PlayedBy, data.killerId);
        gaze.ServerPrepareOpenView(victim.NetId, data.killerId, data.killerWeaponID);
    }

    void EnterWatchState(uint playerId)
    {
        if (ServerOff() || BattleHelper.GetNetManager<WatchBattleManager>() is not { } spectators) return;
        spectators.enterChangeWatcherOnBeWatcherDied(playerId);
        spectators.enterSetupForWatchBattle(playerId);
    }

    void callAllSurvivePlayerToAdvanceSettle()
    {
        if (hasNoticeAdvanceSettle) return;
        hasNoticeAdvanceSettle = true;
        TimerManager.instance.FrameOnce(SettleDownFrames, OfferAdvanceSettle);
    }

    void OfferAdvanceSettle()
    {
        foreach (var player in Survivors()) TargetRpc_advanceSettle(player.PlayedBy);
    }

    void confirmAdvanceSettle(uint netId)
    {
        if (!serverHasSettle && CharacterManager.GetCharacterServer(netId) is { StateComp.CurStateType: not (EStateType.Died or EStateType.Over) } player) player.SyncNetComp.LeaveBattle();
    }

    /// <summary>Whoever has left the deck is none, though he may come back to it.</summary>
    static List<CharacterNetCore> Survivors() => CharacterManager.Players().FindAll(static player => player.CharData.Presence != EPresence.Left && !player.CharDataOwner.CheckIsDie());
}
