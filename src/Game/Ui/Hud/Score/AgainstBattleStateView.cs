using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The scoreboard of a battle of two teams: ours in blue, theirs in red.</summary>
public sealed class AgainstBattleStateView : Component
{
    const int LeadingText = 1228, EvenText = 1229, BehindText = 1230;

    public AgainstBattleTeamPanel BlueTeamPanel = null!, RedTeamPanel = null!;
    public Text txtBlue = null!, txtRed = null!, txtBattleState = null!;
    public SceneObject imgWin = null!, imgLose = null!, imgDraw = null!;

    /// <summary>By side, then by network id.</summary>
    readonly Dictionary<int, OrderedDictionary<uint, AgainstPlayerDataModel>> AgainstBattleTeamDataMap = [];

    readonly Subscriptions listeners = new();

    protected override void OnCreated()
    {
        listeners.Add(Events.HUD_AGAINST_TEAM_DATA_UPDATE, UpdateTeam);
        listeners.Add(Events.HUD_AGAINST_TEAM_DATA_REMOVE, RemoveTeamPlayer);
        listeners.Add(Events.HUD_AGAINST_TEAM_KILL_UPDATE, UpdateTeamScore);
        EventCenter.fire(Events.REQUEST_AGAINST_TEAM_DATA);
    }

    protected override void OnDestroyed() => listeners.Clear();

    void UpdateTeam(int team, uint netId, uint localId, AgainstPlayerDataModel record)
    {
        RecordsOf(team)[netId] = record;
        RefreshData(team, localId);
    }

    void RemoveTeamPlayer(int team, uint netId, uint localId, AgainstPlayerDataModel record)
    {
        RecordsOf(team).Remove(netId);
        RefreshData(team, localId);
    }

    void UpdateTeamScore(int[] scores, AgainstBattleState state)
    {
        if (scores is not [var ours, var theirs, ..]) return;
        txtBlue.Value = $"{ours}";
        txtRed.Value = $"{theirs}";
        imgWin.Active = state == AgainstBattleState.Win;
        imgLose.Active = state == AgainstBattleState.Lose;
        imgDraw.Active = state == AgainstBattleState.Draw;
        txtBattleState.Value = LanguageUtil.GetDescTextByKey(imgWin.Active ? LeadingText : imgLose.Active ? BehindText : EvenText);
    }

    void RefreshData(int team, uint localId) =>
        (team == AgainstCharacterBattleData.OurSide ? BlueTeamPanel : RedTeamPanel).Refresh(RecordsOf(team).Values, localId);

    OrderedDictionary<uint, AgainstPlayerDataModel> RecordsOf(int team)
    {
        AgainstBattleTeamDataMap.TryAdd(team, []);
        return AgainstBattleTeamDataMap[team];
    }
}
