/*
 * Keeps an arrow and a flag on the map for members of the shown team, keyed by network id.
 * initTeamInfo stores the newest list and refreshTeamInfo builds the missing markers from it;
 * updateTeamInfo then moves the arrows of the others. CreateTeam has to run before these, because
 * new markers are copied from the local player's arrow and flag. That pair also sits in the
 * dictionary under his id, so loops recognise it by reference and leave it alone.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ui;

// The team's arrows.
public sealed partial class BattleMap
{
    /// <summary>By network id. The local player's entry holds the map's own arrow and flag; the others are copies.</summary>
    readonly Dictionary<uint, (MapArrow Arrow, MapFlag Flag)> dicTeamData_PDetailInfo = [];
    SceneObject recParentArrow = null!, recParentFlag = null!;
    TeamData[] teamDataLst = [];
    string? teamId = "-1";

    void CreateTeam()
    {
        recParentArrow = map.Node("recAllArrow");
        recParentFlag = map.Node("recFlag");
        bigMapArrow = new(recParentArrow.Node("recArrow"));
        flag = new(recParentFlag.Node("flag"), SceneObject.Node("bgCompass/Compass/CompassFlag"));
        redline = map.Node("redline").Rect!;
    }

    void ListenToTeam()
    {
        listeners.Add(Events.UPDATE_TEAM_INFO, initTeamInfo);
        listeners.Add(Events.TeamMate_Mark_Transfer, teammateMarkPos);
        listeners.Add(Events.CLIENT_ON_WATCHED_REPLACE_LOCAL, onWatchPlayerChanged);
    }

    /// <summary>A later list of the same team only adds those who are new.</summary>
    void initTeamInfo(TeamData[]? records)
    {
        teamDataLst = records ?? [];
        if (teamDataLst.Length == 0)
        {
            Log.log("地图__收到的队伍信息为空");
            return;
        }
        // Only the first record's team is compared, so a list must hold a single team. The old
        // markers go before the new id is stored.
        if (teamId != teamDataLst[0].TeamID) clearTeamUIAndData();
        teamId = teamDataLst[0].TeamID;
        refreshTeamInfo();
    }

    /// <summary>Without the local player it waits for the first frame that has him.</summary>
    void refreshTeamInfo()
    {
        if (CharacterManager.GetLocalCharacter() is not { } player) return;
        foreach (var member in teamDataLst)
            if (!dicTeamData_PDetailInfo.ContainsKey(member.NetId)) AddMember(member, isMyself: member.NetId == player.NetId);
        // Moving each to the end in turn leaves them sorted: Num 2, 0, 1 ends as 0, 1, 2. The loop
        // above has made an entry for every member, so the lookups succeed.
        foreach (var member in teamDataLst.OrderBy(static member => member.Num))
        {
            dicTeamData_PDetailInfo[member.NetId].Arrow.recArrow.MoveToLast();
            dicTeamData_PDetailInfo[member.NetId].Flag.recFlag.MoveToLast();
        }
    }

    void AddMember(TeamData member, bool isMyself)
    {
        var arrow = isMyself ? bigMapArrow : new MapArrow(bigMapArrow.recArrow.SceneObject.Instantiate(recParentArrow));
        var pin = isMyself ? flag : flag.Copy();
        // Num counts from zero, so member 0 is labelled 1.
        arrow.Label(member.Num + 1, isMyself);
        pin.Label(member.Num + 1);
        // It was set before he had markers here: before a reconnect, or before somebody else was watched.
        if (CharacterManager.GetLocalTeamModel()?.MarkPosData.TryGetValue(member.NetId, out var mark) == true && !mark.IsHide) pin.Point = mark.MarkPos;
        dicTeamData_PDetailInfo[member.NetId] = (arrow, pin);
    }

    /// <summary>
    /// The local pair outlives this, and its flag keeps its point; a caller who wants that gone
    /// must clear it himself.
    /// </summary>
    void clearTeamUIAndData()
    {
        foreach (var (arrow, pin) in dicTeamData_PDetailInfo.Values)
        {
            if (arrow == bigMapArrow) continue;
            arrow.recArrow.SceneObject.Destroy();
            pin.Destroy();
        }
        dicTeamData_PDetailInfo.Clear();
    }

    /// <summary>
    /// Emptying the dictionary matters even within one team: refreshTeamInfo skips known ids, so
    /// the local pair would stay with the character watched before. AddMember then restores the
    /// stored mark.
    /// </summary>
    void onWatchPlayerChanged(uint netId)
    {
        flag.Point = null;
        clearTeamUIAndData();
        initTeamInfo(CharacterManager.GetLocalTeamModel()?.GetAllTeamDataArr());
    }

    void updateTeamInfo()
    {
        foreach (var (netId, (arrow, _)) in dicTeamData_PDetailInfo)
        {
            if (arrow == bigMapArrow) continue;
            var member = BattleHelper.GetNetWorkIdentity(netId);
            arrow.recArrow.SceneObject.Active = member != null;
            if (member == null) continue;
            if (!arrow.isDead && CharacterManager.GetCharacterClient(netId)?.StateComp.CheckCurState(EStateType.Died) == true) arrow.refreshTeammateDeathState();
            // Outside the mapped area the arrow keeps its last place.
            if (threeDMap.Contains(member.Transform.Position)) CheckPlayerIsOutScreen(arrow, member.Transform);
        }
    }

    void CheckPlayerIsOutScreen(MapArrow arrow, Transform member)
    {
        var point = threeDMap.ConVert3DPosTo2DPos(member.Position);
        var window = littleMapConfig;
        if (mapType == MapType.BigMap || window.Shows(point))
        {
            arrow.Place(point, member.Euler.Y);
            return;
        }
        // The border point is found in the small window, then converted to map coordinates for the
        // arrow.
        var (border, outward) = window.BorderToward(point);
        arrow.PinToBorder(window.ToMap(border), outward);
    }
}
