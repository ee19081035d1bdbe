using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The flags that the team sets on the map. A dead player goes on setting his own while he watches his team.</summary>
sealed class MapFlags(BattleMap map, MapTeam team)
{
    readonly UiRect redline = map.Picture.Node("redline").Rect!;

    /// <summary>The player at this client, also while he watches another.</summary>
    static uint? OwnNetId => CharacterManager.GetLocalCharacterSoul()?.ownerPlayerNetId ?? CharacterManager.GetLocalCharacter()?.NetId;

    /// <summary>Null for a spectator who is not of the team that is shown.</summary>
    public (MapArrow Arrow, MapFlag Flag)? OwnMarkers()
    {
        if (CharacterManager.GetLocalCharacterSoul() is not { } soul) return (map.bigMapArrow, team.OwnFlag);
        return team.dicTeamData_PDetailInfo.TryGetValue(soul.ownerPlayerNetId, out var own) ? own : null;
    }

    /// <param name="point">Null clears it.</param>
    public void setFlagMark(Vector2? point)
    {
        if (!checkCanCtrlMark() || OwnNetId is not { } netId) return;
        if (OwnMarkers() is not { } own)
        {
            Log.logError("找不到对应的markid", netId);
            return;
        }
        var place = point ?? own.Flag.recFlag.AnchoredPosition;
        own.Flag.Point = point;
        EventCenter.fire(Events.TeamMate_Mark, point == null, netId, place);
    }

    /// <summary>The player's own flag was drawn when he set it. One that comes before its member is fetched when he comes.</summary>
    public void teammateMarkPos(bool isHidden, uint netId, Vector2 point)
    {
        if (netId == OwnNetId) return;
        if (team.dicTeamData_PDetailInfo.TryGetValue(netId, out var member)) member.Flag.Point = isHidden ? null : point;
        else Log.log("找不到\t对应的id", netId);
    }

    /// <summary>Distances and headings count from the local character, for a spectator too: he sees what the watched one sees.</summary>
    public void Update()
    {
        var viewer = map.bigMapArrow.Point;
        team.OwnFlag.showMarkPosDis(viewer, map.threeDMap, map.compass);
        foreach (var (_, flag) in team.dicTeamData_PDetailInfo.Values)
            if (flag != team.OwnFlag) flag.showMarkPosDis(viewer, map.threeDMap, map.compass);
        if (team.OwnFlag.Point is { } point && CharacterManager.GetLocalCharacterSoul() == null) BattleMap.DrawLine(redline, viewer, point);
        else redline.SceneObject.Active = false;
    }

    /// <summary>Not for a spectator of another team.</summary>
    public static bool checkCanCtrlMark() =>
        CharacterManager.GetLocalCharacter() is { } shown
        && (CharacterManager.GetLocalCharacterSoul() is not { } soul || soul.ownerTeamId == shown.CharData.TeamId);
}
