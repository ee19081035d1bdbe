using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.View;

namespace Tavrin.Battle;

// On the server: what each death means for the victim and for the battle.
public sealed partial class GameModeSurvival
{
    /// <summary>Reports and offers wait until all that a death causes has happened.</summary>
    const int SettleDownFrames = 5;
    const float FatalDamage = 999;

    bool isSettle;
    bool hasNoticeAdvanceSettle;

    /// <summary>Ends the battle, unless it has ended.</summary>
    public void checkBattleEndOnEnd() => doServerSettle();

    public override void EndAsItStands()
    {
        doServerSettle();
        Rpc_ClientEnterSettle();
    }

    void onBattleManagerBeClear() => doServerSettle();

    void OnPlayerDie(uint victimId)
    {
        if (ServerOff() || serverHasSettle || CharacterManager.GetCharacterServer(victimId) is not { } victim) return;
        isSettle = checkGameSettle();
        var data = victim.CharDataOwner;
        Log.log("玩家死亡", data.killerWeaponID, data.PlayerId, victimId, data.killerId);
        Log.log("战斗是否结束", isSettle);
        var isHuman = victim.CharData.IsRealPlayer;
        sendPlayeDiedMsgToServer(isHuman, isSettle);

        var wasLastHuman = isHuman && BattleHelper.GetNetManager<WatchBattleManager>()?.CheckHasRealPlayer(victimId) == false;
        if (isSettle || wasLastHuman)
        {
            doServerSettle();
            // Who skips his own kill-cam does not cut a human winner's dance short.
            var hasHumanWinner = Survivors().Exists(static player => player.CharData.IsRealPlayer);
            ShowDeath(victim, then: Rpc_ClientEnterSettle, canHurry: !hasHumanWinner);
        }
        else if (isHuman)
        {
            ShowDeath(victim, then: () => EnterWatchState(victimId));
        }
        else if (victim.CharData.IsBeWatch)
        {
            BattleHelper.GetNetManager<WatchBattleManager>()?.ChangeWatcherOnBeWatcherDied(victimId);
        }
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
        callAllPlayersToSettle();
    }

    void sendPlayeDiedMsgToServer(bool isHuman, bool isDecided)
    {
        if (isDecided || isHuman) TimerManager.instance.FrameOnce(SettleDownFrames, reportBattleDataToLobServer);
    }

    /// <summary>Shows a human victim his killer. What follows waits for that, or for a moment where there is no kill-cam.</summary>
    /// <param name="canHurry">Whether a victim who skips brings on at once what follows.</param>
    void ShowDeath(CharacterNetCore victim, Action then, bool canHurry = true)
    {
        if (BattleHelper.GetNetManager<PlayerGazeManager>() is not { } gaze)
        {
            AfterDeath(then.Invoke);
            return;
        }
        var data = victim.CharDataOwner;
        var isHuman = victim.CharData.IsRealPlayer;
        if (isHuman) gaze.StartEnterGazeState(victim.PlayedBy, data.killerId);
        gaze.StartTimer(victim.NetId, canHurry ? then.Invoke : null);
        if (!canHurry) AfterDeath(then.Invoke, gaze.GetWholeTime());
        if (isHuman) gaze.ServerPrepareOpenView(victim.NetId, data.killerId, data.killerWeaponID);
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

    /// <summary>Who accepts the offer dies by his own hand, and settles as anybody who dies.</summary>
    void confirmAdvanceSettle(uint netId)
    {
        if (serverHasSettle || CharacterManager.GetCharacterServer(netId)?.CharDataOwner is not { } data || data.CheckIsDie()) return;
        data.TakeDamage(FatalDamage, BattleDamageType.SelfDamage, 0, DamagePart.Body);
    }

    static List<CharacterNetCore> Survivors() => CharacterManager.Players().FindAll(static player => !player.CharDataOwner.CheckIsDie());
}
