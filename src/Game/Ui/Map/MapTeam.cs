using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The arrow and the flag of each member of the team.</summary>
sealed class MapTeam(BattleMap map)
{
    readonly SceneObject recParentArrow = map.Picture.Node("recAllArrow");
    TeamData[] teamDataLst = [];
    string? teamId = "-1";

    /// <summary>By network id. The local player's entry holds the map's own arrow and flag; the others are copies.</summary>
    public Dictionary<uint, (MapArrow Arrow, MapFlag Flag)> dicTeamData_PDetailInfo { get; } = [];

    /// <summary>The local character's, who may be a watched one.</summary>
    public MapFlag OwnFlag { get; } = new(map.Picture.Node("recFlag/flag"), map.SceneObject.Node("bgCompass/Compass/CompassFlag"));

    public void Listen(Subscriptions listeners)
    {
        listeners.Add(Events.UPDATE_TEAM_INFO, initTeamInfo);
        listeners.Add(Events.CLIENT_ON_WATCHED_REPLACE_LOCAL, onWatchPlayerChanged);
    }

    /// <summary>The server's list of the team has come. A later one of the same team only adds those who are new.</summary>
    void initTeamInfo(TeamData[]? records)
    {
        teamDataLst = records ?? [];
        if (teamDataLst.Length == 0)
        {
            Log.log("地图__收到的队伍信息为空");
            return;
        }
        if (teamId != teamDataLst[0].TeamID) clearTeamUIAndData();
        teamId = teamDataLst[0].TeamID;
        refreshTeamInfo();
    }

    /// <summary>Makes the arrows and flags that are missing. Without the local player it waits for the first frame that has him.</summary>
    public void refreshTeamInfo()
    {
        if (CharacterManager.GetLocalCharacter() is not { } player) return;
        foreach (var member in teamDataLst)
            if (!dicTeamData_PDetailInfo.ContainsKey(member.NetId)) AddMember(member, isMyself: member.NetId == player.NetId);
        foreach (var member in teamDataLst.OrderBy(static member => member.Num))
        {
            dicTeamData_PDetailInfo[member.NetId].Arrow.recArrow.MoveToLast();
            dicTeamData_PDetailInfo[member.NetId].Flag.recFlag.MoveToLast();
        }
    }

    /// <summary>Each frame: moves the arrows of the others.</summary>
    public void updateTeamInfo()
    {
        foreach (var (netId, (arrow, _)) in dicTeamData_PDetailInfo)
        {
            if (arrow == map.bigMapArrow) continue;
            var member = BattleHelper.GetNetWorkIdentity(netId);
            arrow.recArrow.SceneObject.Active = member != null;
            if (member == null) continue;
            if (!arrow.isDead && CharacterManager.GetCharacterClient(netId)?.StateComp.CheckCurState(EStateType.Died) == true) arrow.refreshTeammateDeathState();
            if (map.threeDMap.Contains(member.Transform.Position)) CheckPlayerIsOutScreen(arrow, member.Transform);
        }
    }

    void CheckPlayerIsOutScreen(MapArrow arrow, Transform member)
    {
        var point = map.threeDMap.ConVert3DPosTo2DPos(member.Position);
        var window = map.littleMapConfig;
        if (map.mapType == MapType.BigMap || window.Shows(point))
        {
            arrow.Place(point, member.Euler.Y);
            return;
        }
        var (border, outward) = window.BorderToward(point);
        arrow.PinToBorder(window.ToMap(border), outward);
    }

    void AddMember(TeamData member, bool isMyself)
    {
        var arrow = isMyself ? map.bigMapArrow : new MapArrow(map.bigMapArrow.recArrow.SceneObject.Instantiate(recParentArrow));
        var flag = isMyself ? OwnFlag : OwnFlag.Copy();
        arrow.Label(member.Num + 1, isMyself);
        flag.Label(member.Num + 1, isMyself);
        // It was set before he had markers here: before a reconnect, or before somebody else was watched.
        if (CharacterManager.GetLocalTeamModel()?.MarkPosData.TryGetValue(member.NetId, out var mark) == true && !mark.IsHide) flag.Point = mark.MarkPos;
        dicTeamData_PDetailInfo[member.NetId] = (arrow, flag);
    }

    void clearTeamUIAndData()
    {
        foreach (var (arrow, flag) in dicTeamData_PDetailInfo.Values)
        {
            if (flag == OwnFlag) continue;
            arrow.recArrow.SceneObject.Destroy();
            flag.Destroy();
        }
        dicTeamData_PDetailInfo.Clear();
    }

    void onWatchPlayerChanged(uint netId)
    {
        OwnFlag.Point = null;
        clearTeamUIAndData();
        initTeamInfo(CharacterManager.GetLocalTeamModel()?.GetAllTeamDataArr());
    }
}
