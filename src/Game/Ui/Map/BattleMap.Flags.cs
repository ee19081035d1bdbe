using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ui;

// Each member's flag. A dead player goes on setting his own while he watches his team.
public sealed partial class BattleMap
{
    /// <summary>The local character's, who may be a watched one.</summary>
    MapFlag flag = null!;
    UiRect redline = null!;

    /// <summary>The player at this client, also while he watches another.</summary>
    static uint? OwnNetId => CharacterManager.GetLocalCharacterSoul()?.ownerPlayerNetId ?? CharacterManager.GetLocalCharacter()?.NetId;

    bool checkCanCtrlMark() =>
        knowsSize && CharacterManager.GetLocalCharacter() is { } shown
        && (CharacterManager.GetLocalCharacterSoul() is not { } soul || soul.ownerTeamId == shown.CharData.TeamId);

    /// <summary>Null for a spectator who is not of the team that is shown.</summary>
    (MapArrow Arrow, MapFlag Flag)? OwnMarkers()
    {
        if (CharacterManager.GetLocalCharacterSoul() is not { } soul) return (bigMapArrow, flag);
        return dicTeamData_PDetailInfo.TryGetValue(soul.ownerPlayerNetId, out var own) ? own : null;
    }

    void onClickBtnMark()
    {
        if (OwnMarkers() is { } own) setFlagMark(own.Arrow.Point);
    }

    void onClickBtnClear() => setFlagMark(null);

    /// <param name="point">Null clears it.</param>
    void setFlagMark(Vector2? point)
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
    void teammateMarkPos(bool isHidden, uint netId, Vector2 point)
    {
        if (netId == OwnNetId) return;
        if (dicTeamData_PDetailInfo.TryGetValue(netId, out var member)) member.Flag.Point = isHidden ? null : point;
        else Log.log("找不到\t对应的id", netId);
    }

    /// <summary>Distances and headings count from the local character, for a spectator too: he sees what the watched one sees.</summary>
    void UpdateFlags()
    {
        var viewer = bigMapArrow.Point;
        flag.showMarkPosDis(viewer, threeDMap, compass);
        foreach (var (_, pin) in dicTeamData_PDetailInfo.Values)
            if (pin != flag) pin.showMarkPosDis(viewer, threeDMap, compass);
        if (flag.Point is { } point && CharacterManager.GetLocalCharacterSoul() == null) DrawLine(redline, viewer, point);
        else redline.SceneObject.Active = false;
    }
}
