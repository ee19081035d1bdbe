using System.Collections;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>Against: two teams fight for a score, and the dead return.</summary>
public sealed partial class GameModeAgainst : GameModeBase
{
    public const int TargetScoreRow = 18;
    const int BattleSecondsRow = 19;

    public readonly SyncAgainstTeamSocre teamDatas = new();
    public readonly SyncAgainstPlayerData playerDatas = new();

    readonly Subscriptions listeners = new();
    int totalTime;
    bool hasNoticeTime;

    /// <summary>The kills with which a team wins.</summary>
    [Synced] public partial int targetScore { get; set; }

    /// <summary>Seconds.</summary>
    [Synced(nameof(onRemainTimeUpdate))] public partial int remainTime { get; set; }

    /// <summary>On the server, from the end on; null for a draw.</summary>
    string? winTeamId { get; set; }

    public override bool HasAbsentPlayer => !battleHasEnd && places.Exists(static place => place.State is EPresence.Loading or EPresence.LineLost);

    public override ServerErrorCode CheckClientCanConnect(CheckPlayerConnectMessage message) => AgainstAdmissionOf(message.playerId, message.playerSessionId).AgainstConnect();

    public override ServerErrorCode CheckClientCanCreatePlayer(CreatePlayerMessage message) => AgainstAdmissionOf(message.PlayerID, message.PlayerSessionID).AgainstConnect();

    public override ServerErrorCode CheckClientCanConnectPlayer(string? playerId) => AgainstAdmissionOf(playerId).AgainstBind();

    public override void onServerInit()
    {
        base.onServerInit();
        battleHasEnd = false;
        targetScore = AgainstBattleConfigUtils.GetFirstInt(TargetScoreRow);
        totalTime = AgainstBattleConfigUtils.GetFirstInt(BattleSecondsRow);
        remainTime = totalTime;
    }

    public override void onServerAddListener()
    {
        listeners.Add(Events.SERVER_ADD_PLAYER_FINISH, onServerAddPlayer);
        listeners.Add(Events.SERVER_ON_PLAYER_DISCONN_TIMEOUT, onPlayerDisConnTimeout);
        listeners.Add(Events.SERVER_START_BATTLE, onBattleStart);
        listeners.Add(Events.SERVER_AGAINST_BATTLE_START, onPrebattleOver);
        listeners.Add(Events.SERVER_ON_PLAYER_KILL, onKillDataUpdate);
        listeners.Add(Events.SERVER_ON_PLAYER_DEAD, onDeadDataUpdate);
        listeners.Add(Events.SERVER_ON_PLAYER_ASSIST, onAssistDataUpdate);
    }

    public override void onServerStart() => beginCheckHeightTimer();

    public override void onServerRemoveListener() => listeners.Clear();

    public override void onServerClear()
    {
        Log.log("对抗模式，战斗结束， 战局清理");
        clearCheckHeightTimer();
        baseBattleClear();
    }

    public override void EndAsItStands() => callBattleEnd();

    /// <param name="seconds">Added to the time that is left.</param>
    public void DebugUpdateRemainTime(int seconds)
    {
        if (!battleHasEnd) remainTime = Math.Max(0, remainTime + seconds);
    }

    /// <summary>A bot may come in his place, on whichever side he was.</summary>
    protected override bool HearsOf(CharacterNetCore listener, CharacterNetCore other) => true;

    Admission AgainstAdmissionOf(string? playerId, string? session = null)
    {
        var place = places.Find(each => each.Person?.CharData.playerUID == playerId);
        return AdmissionOf(playerId) with
        {
            // From 3, 2, 1 on every place is taken, by a bot if need be.
            HasBegun = battleHasBegin || MatchRules.IsFight,
            IsKnown = place is { State: not EPresence.Left },
            MayReturn = place != null || IsLate(playerId, session),
        };
    }

    /// <summary>He was matched into this battle, and a bot plays in his place.</summary>
    bool IsLate(string? playerId, string? session) =>
        ServerMain.Platform?.FindPlayer(session ?? "") is { } matched && matched.PlayerId == playerId && FindBotsPlace(matched.TeamId) != null;

    void onBattleStart()
    {
        baseBattleBegin();
        StartBeginCountDown();
    }

    void StartBeginCountDown()
    {
        if (!ServerOff()) StartRoutine(CountDown());
    }

    IEnumerator CountDown()
    {
        if (battleHasEnd) yield break;
        while (remainTime > 0)
        {
            yield return Wait.Seconds(1);
            remainTime--;
            checkBattleTime();
            if (remainTime < 1) onBattleTimeEnd();
        }
    }

    void checkBattleTime()
    {
        if (hasNoticeTime || remainTime > totalTime / 2) return;
        hasNoticeTime = true;
        foreach (var human in CharacterManager.Humans()) TargetRpc_showBattleSlide(human.PlayedBy, EAgainstSliderType.oneMinute);
    }

    void onBattleTimeEnd()
    {
        Log.log("战局时间结束");
        callBattleEnd();
    }

    void callBattleEnd()
    {
        if (battleHasEnd) return;
        Log.log("对抗模式，通知战斗结束");
        winTeamId = getWinTeamId();
        callServerHasSettle();
        callAllPlayersToSettle();
        baseBattleEnd();
    }

    string? getWinTeamId() => AgainstRules.Winner([.. teamDatas.Select(static team => (team.Key, team.Value.teamScore))]);
}
