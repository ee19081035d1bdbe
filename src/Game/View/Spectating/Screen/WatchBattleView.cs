/*
 * Runs the spectator's screen and his requests to watch another teammate. A step button or a
 * drop-down leads to OnRowSelected, which asks through the local soul; success comes back as
 * OnWatchedChanged, a refusal as OnChangeAnswered. Row numbers of teamDataList serve both
 * drop-downs, so all three must hold the same members in the same order. ShowTeam fills them
 * together, and isFilling keeps those changes from being taken for requests.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.View;

/// <summary>A spectator's screen, over the HUD: whom he watches, the choice of another teammate, and the way out.</summary>
public sealed partial class WatchBattleView : Component
{
    const int ReportSentText = 285;
    /// <summary>So long the server may take to let him change.</summary>
    const float AnswerSeconds = 1;

    readonly Subscriptions listeners = new();
    readonly List<TeamData> teamDataList = [];
    SceneObject panelRight = null!, stepButtons = null!;
    Text labelChange = null!, shownName = null!;
    /// <summary>Only the second is drawn; both are kept the same.</summary>
    QuenDropDown dropdownName = null!;
    CDropdown<TeamData, int, WatchScroItem> watchDropDown = null!;
    string curTeamId = "";
    uint curWatchNetId;
    /// <summary>
    /// Counts just until askedUntil; after that WantedNetId falls back to the player who is really
    /// watched.
    /// </summary>
    uint askedNetId;
    double askedUntil;
    /// <summary>The screen is setting the drop-downs itself, which is no wish of the spectator.</summary>
    bool isFilling;

    /// <summary>
    /// -1 when the watched player is not in the list, as with an enemy.
    /// </summary>
    int WatchedRow => RowOf(curWatchNetId);

    /// <summary>Whom he has asked for, or watches. A second press counts on from here, though the first is not answered yet.</summary>
    uint WantedNetId => Time.Now < askedUntil ? askedNetId : curWatchNetId;

    protected override void OnCreated()
    {
        panelRight = SceneObject.Node("Panel");
        stepButtons = panelRight.Node("Steps");
        labelChange = panelRight.Node<Text>("Dropdown/LabelChange");
        shownName = panelRight.Node<Text>("CDropdown/Text");
        dropdownName = panelRight.Node<QuenDropDown>("Dropdown");
        dropdownName.ClearOptions();
        dropdownName.SetCheckSelectFunc(checkItemCanSelect);
        watchDropDown = new(this, panelRight.Node("CDropdown"), 0);
        CreateInfoBox();
        // Stays hidden until somebody is watched or a team arrives; both lead to ShowPanel.
        panelRight.Active = false;

        OnClick("btnQuit", static () => CharacterManager.GetLocalCharacterSoul()?.RequestQuitWatchBattle());
        OnClick("Panel/btn110", static () => LuaHelper.ShowFlowText(ReportSentText));
        OnClick("Panel/Steps/btnPrevious", () => Step(-1));
        OnClick("Panel/Steps/btnNext", () => Step(1));
        dropdownName.Changed.Add(OnRowSelected);
        watchDropDown.AddChangeDelegate(OnRowSelected);
        watchDropDown.AddDropDownClick(watchDropDown.RefreshAll);
        listeners.Add(Events.CLIENT_ON_WATCHED_REPLACE_LOCAL, OnWatchedChanged);
        listeners.Add(Events.UPDATE_TEAM_INFO, ShowTeam);
        listeners.Add(Events.CLIENT_LOCALpLAYER_CLOSE_CHANGE, ShowFigure);
        listeners.Add(Events.CLIENT_SHOW_BIG_MAP, ShowPanel);
        listeners.Add(Events.CLIENT_ON_REQUEST_CHANGE_WATCH_PLAYER, OnChangeAnswered);
    }

    /// <summary>
    /// Asked every frame because the rows are made once for a team, while whether a member can be
    /// watched may change later.
    /// </summary>
    protected override void OnFrame() => labelChange.Enabled = stepButtons.Active = HasOtherToWatch();

    protected override void OnDestroyed() => listeners.Clear();

    void OnClick(string path, Action action) => SceneObject.Node<Button>(path).Clicked.Add(action);

    int RowOf(uint netId) => teamDataList.FindIndex(member => member.NetId == netId);

    bool checkItemCanSelect(int index) => index < teamDataList.Count && WatchScroItem.CanWatch(teamDataList[index]);

    bool HasOtherToWatch()
    {
        if (!watchDropDown.interactable) return false;
        foreach (var member in teamDataList)
            if (member.NetId != curWatchNetId && WatchScroItem.CanWatch(member)) return true;
        return false;
    }

    /// <summary>Not over the big map. That shows it again when it closes.</summary>
    void ShowPanel() => ShowPanel(Scenes.FindComponent<BattleMap>() is not { mapType: MapType.BigMap });

    /// <summary>
    /// The quit button lies outside the panel and has to be switched with it.
    /// </summary>
    void ShowPanel(bool isShown) => panelRight.Active = SceneObject.Node("btnQuit").Active = isShown;

    void OnWatchedChanged(uint netId)
    {
        if (netId == curWatchNetId) return;
        // Closed first, since it still describes the previous player.
        boxInfo.Active = false;
        // Leaves curWatchNetId as it was, so the same id is not turned away as already known if it
        // is announced again.
        if (CharacterManager.GetLocalCharacter()?.CharData is not { } watched) return;
        Log.log("当前观战玩家发生改变", netId);
        curWatchNetId = netId;
        infoEffect.Active = !hasWatchInfoList.Contains(netId);
        ShowPanel();

        var team = CharacterManager.GetLocalTeamModel();
        // Without a team model the watched player himself becomes the one row: enough to show a
        // name, and too few for a choice.
        if (!team.IsAlive()) ShowTeam([new() { TeamID = watched.TeamId, PlayerID = watched.playerUID, NetId = netId, Name = watched.curName }]);
        else if (team.TeamID == watched.TeamId) ShowTeam(team.GetAllTeamDataArr());
        // Needed although ShowTeam also selects: that returns early when the team is the same,
        // which is the usual case when stepping among teammates.
        SelectWatchedRow();
        // An enemy has no row.
        shownName.Value = watched.curName;
    }

    /// <summary>The rows are made once for each team.</summary>
    void ShowTeam(TeamData[]? rows)
    {
        // Turns away null, an empty array, a first row without a team id, and the team already
        // listed.
        if (rows is not [{ TeamID: { Length: > 0 } teamId }, ..] || teamId == curTeamId) return;
        curTeamId = teamId;
        teamDataList.Clear();
        teamDataList.AddRange(rows);
        // Filling the drop-downs can raise their change events, and OnRowSelected would send those
        // to the server as requests.
        isFilling = true;
        dropdownName.ClearOptions();
        dropdownName.AddOptions(rows.Select(static member => member.Name ?? ""));
        watchDropDown.AddDataSource(teamDataList);
        isFilling = false;

        // The server lets nobody choose among enemies.
        var isChoice = rows.Length > 1 && teamId == CharacterManager.GetLocalCharacterSoul()?.ownerTeamId;
        // HasOtherToWatch reads this too, so the step buttons vanish along with the choice.
        dropdownName.Interactable = watchDropDown.interactable = isChoice;
        panelRight.Node("CDropdown/ArrowsImg").Active = isChoice;
        ShowPanel();
        SelectWatchedRow();
    }

    void SelectWatchedRow()
    {
        if (WatchedRow is not (>= 0 and var row)) return;
        isFilling = true;
        dropdownName.Value = row;
        watchDropDown.RefreshAll();
        watchDropDown.selectIndex = row;
        isFilling = false;
    }

    /// <summary>Asks for the previous or the next teammate who can be watched.</summary>
    void Step(int direction)
    {
        var count = teamDataList.Count;
        // If the wanted player has no row, counting starts from row 0.
        var start = Math.Max(0, RowOf(WantedNetId));
        for (var steps = 1; steps <= count; steps++)
        {
            // Adding count keeps the row from going negative: of four rows, one step back from row
            // 0 gives (0 - 1 + 4) % 4 = 3. The last round comes back to the start, where
            // OnRowSelected ignores a player who is already wanted.
            var row = (start + direction * steps + count) % count;
            if (!checkItemCanSelect(row)) continue;
            OnRowSelected(row);
            return;
        }
    }

    void OnRowSelected(int index)
    {
        // Drops changes made by the screen itself, rows that do not exist, and whoever is already
        // watched or asked for, so that a repeated press sends no second request.
        if (isFilling || teamDataList.ElementAtOrDefault(index) is not { } member || member.NetId == WantedNetId) return;
        askedNetId = member.NetId;
        askedUntil = Time.Now + AnswerSeconds;
        CharacterManager.GetLocalCharacterSoul()?.RequestChangeWatchPlayer(member.NetId);
    }

    void OnChangeAnswered(int code, string text)
    {
        // 0 means granted; the screen then changes when OnWatchedChanged runs.
        if (code == 0) return;
        // Ends the wait at once, so that the next step counts from the watched player and the
        // refused one may be asked for again.
        askedUntil = 0;
        // The drop-downs may already stand on the refused row, so they are put back. The name is
        // set separately below, as an enemy has no row to restore.
        SelectWatchedRow();
        if (CharacterManager.GetLocalCharacter() is { } watched) shownName.Value = watched.CharData.curName;
        LuaHelper.CallShowFlowMsg(text);
    }
}
