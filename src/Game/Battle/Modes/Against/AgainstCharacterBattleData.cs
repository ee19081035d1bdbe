/*
 * Relays the records of an Against battle to the local player's HUD as events, with teams turned
 * into his side and the other. On registering it asks for the game mode, and the answer brings the
 * first full set of players, teams and kill target. After that, single updates and removals pass
 * through the same methods, and a view can ask for players and teams again. The two scores are
 * kept between updates, since each update brings only one team's.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Battle;

/// <summary>On the local player: turns the mode's records into what his HUD shows, seen from his side.</summary>
public sealed class AgainstCharacterBattleData : CharacterNetCompoentBase
{
    public const int OurSide = 0, TheirSide = 1;

    readonly Subscriptions listeners = new();
    /// <summary>
    /// Indexed by OurSide and TheirSide. Each score event hands out this same array, so a receiver
    /// that keeps it sees later changes.
    /// </summary>
    readonly int[] teamScore = new int[2];
    GameModeAgainst? gameModeAgainst;

    static AgainstCharacterBattleData() => Statics.OnReset(() => battleState = AgainstBattleState.Draw);

    /// <summary>How the local team stood when last counted. It outlasts the battle.</summary>
    public static AgainstBattleState battleState { get; private set; } = AgainstBattleState.Draw;

    public override void onClientAddListenerLocal()
    {
        listeners.Add(Events.CLIENT_RESPON_GAMEMODE, OnInitGameMode);
        // Fired after its answer's listener is added, so that an answer given during this call is
        // not missed.
        EventCenter.fire(Events.CLIENT_REQUEST_GAMEMODE);
        listeners.Add(Events.REQUEST_AGAINST_TEAM_DATA, OnRequestAgainst);
        listeners.Add(Events.CLIENT_BATTLE_INFO_EFFECT, BattleKillTypeInfoUpdate);
        listeners.Add(Events.AGAINST_BATTLE_INFO_UPDATE, AgainstBattleInfo);
        listeners.Add(Events.AGAINST_BATTLE_INFO_REMOVE, AgainstBattleInfoRemove);
        listeners.Add(Events.AGAINST_TEAM_KILL_UPDATE, UpdateTeamInfo);
    }

    public override void onClientRemoveListenerLocal() => listeners.Clear();

    void OnInitGameMode(GameModeBase mode)
    {
        if (mode is not GameModeAgainst against) return;
        gameModeAgainst = against;
        UpdateAgainstAllTeamInfo(against.playerDatas);
        UpdateAllTeamInfo(against.teamDatas);
        InitKillTargetNum(against.targetScore);
    }

    void OnRequestAgainst()
    {
        // Until the mode has answered there is nothing to send; OnInitGameMode then sends it all.
        if (gameModeAgainst == null) return;
        UpdateAllTeamInfo(gameModeAgainst.teamDatas);
        UpdateAgainstAllTeamInfo(gameModeAgainst.playerDatas);
    }

    void UpdateAgainstAllTeamInfo(SyncAgainstPlayerData records)
    {
        foreach (var (netId, record) in records) AgainstBattleInfo(netId, record);
    }

    void UpdateAllTeamInfo(SyncAgainstTeamSocre teams)
    {
        foreach (var (teamId, team) in teams) UpdateTeamInfo(teamId, team);
    }

    static void InitKillTargetNum(int targetScore) => EventCenter.fire(Events.HUD_AGAINST_KILL_TARGET_UPDATE, targetScore);

    void AgainstBattleInfo(uint netId, AgainstPlayerDataModel record)
    {
        // Rank and kills of his own go out separately; the team list gets every record, his
        // included.
        if (netId == NetId)
        {
            EventCenter.fire(Events.HUD_AGAINST_RANK_UPDATE, record.rank);
            EventCenter.fire(Events.HUD_AGAINST_KILL_UPDATE, (int)record.killNum);
        }
        EventCenter.fire(Events.HUD_AGAINST_TEAM_DATA_UPDATE, SideOf(record.teamID), netId, NetId, record);
    }

    void AgainstBattleInfoRemove(uint netId, AgainstPlayerDataModel record) =>
        EventCenter.fire(Events.HUD_AGAINST_TEAM_DATA_REMOVE, SideOf(record.teamID), netId, NetId, record);

    void UpdateTeamInfo(string teamId, AgainstTeamDataModel team)
    {
        // Only one side changes per call, so the standing uses the other's last known score. In a
        // first pass with 3 for us and 5 for them, our team read first gives Win at 3:0, then Lose
        // at 3:5.
        teamScore[SideOf(teamId)] = team.teamScore;
        battleState = AgainstRules.Standing(teamScore[OurSide], teamScore[TheirSide]);
        EventCenter.fire(Events.HUD_AGAINST_TEAM_KILL_UPDATE, teamScore, battleState);
    }

    void BattleKillTypeInfoUpdate(BattleInfoEffectType type, int count)
    {
        if (ContinuousKillManager.IsKill(type)) EventCenter.fire(Events.CLIENT_AUDIO_TRIGGER_EVENT, NetId, AudioTriggerType.AGAINST_KILL);
    }

    int SideOf(string? teamId) => teamId == Core.CharData.TeamId ? OurSide : TheirSide;
}
