/*
 * Builds a card and an overhead mark for each member named by UPDATE_TEAM_INFO, and refreshes them
 * before the canvas is drawn. Cards are made only once the local player's identity exists; until
 * then the newest data waits in teamDataLst and RefreshCards tries again. The dictionary of cards
 * is shared with the follow panel, which is refreshed after the cards.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Ui;

/// <summary>The team panel: a card for each member, and a mark over each team mate's head.</summary>
public sealed partial class BattleTeam : Component
{
    /// <summary>By network id.</summary>
    readonly Dictionary<uint, PDetailInfo> goTeamInfo = [];
    readonly Subscriptions listeners = new();
    readonly BattleCamera _camera = new();
    UiRect recTeamParent = null!;
    SceneObject goTeamIns = null!, recTeam = null!, recKuang = null!, recMark = null!;
    TeamData[] teamDataLst = [];
    string? teamId = "-1";
    bool waitsForPlayer;

    protected override void OnCreated()
    {
        recTeamParent = SceneObject.Node("Panel/recTeamParent").Rect!;
        goTeamIns = SceneObject.Node("Panel/recTeamParent/teamIns");
        recTeam = SceneObject.Node("Panel/recTeamParent/recTeam");
        recKuang = SceneObject.Node("Panel/kuang");
        recMark = SceneObject.Node("Panel/kuang/recMark");
        BindFollowPanel();
        listeners.Add(Events.UPDATE_TEAM_INFO, initTeamUI);
        listeners.Add(Events.CLIENT_TEAM_NUMBER_SPEAK, updateVoiceStatus);
        listeners.Add(Events.TeamMate_Mark_Transfer, markShowPos);
        listeners.Add(Events.Custom_Setting, updateMapScaleAndPos);
        listeners.Add(() => Canvas.BeforeDrawing.Add(RefreshCards), () => Canvas.BeforeDrawing.Remove(RefreshCards));
    }

    protected override void OnStart()
    {
        // Fired after OnCreated has subscribed, so that what it sets off finds the listeners in
        // place.
        EventCenter.fire(Events.Init_MTeam);
        updateMapScaleAndPos();
    }

    protected override void OnDestroyed() => listeners.Clear();

    void RefreshCards()
    {
        if (waitsForPlayer && CharacterManager.GetLocalIdentity() != null)
        {
            // The kept data goes through the same path again. Now that the identity is there,
            // initTeamUI clears waitsForPlayer, so this branch runs once for each wait.
            initTeamUI(teamDataLst);
            // The flags that came meanwhile found no card.
            EventCenter.fire(Events.Init_MTeam);
        }
        if (goTeamInfo.Count == 0) return;
        var local = CharacterManager.GetLocalCharacter();
        foreach (var card in goTeamInfo.Values) card.refreshOnePerson(local, _camera.Current);
        RefreshFollowPanel(local);
    }

    void initTeamUI(TeamData[] data)
    {
        // A new team is announced before its first member.
        if (data is not { Length: > 0 })
        {
            Log.log("队伍数据为空");
            // Leaving here keeps the earlier data and cards, and means that teamDataLst[0] exists
            // whenever againRefreshTeamUI runs.
            return;
        }
        teamDataLst = data;
        foreach (var member in data) Log.log("队伍数据", member.Name);
        waitsForPlayer = CharacterManager.GetLocalIdentity() == null;
        if (waitsForPlayer) Log.log("队伍数据，实体为空--------------------------------");
        else againRefreshTeamUI();
    }

    void againRefreshTeamUI()
    {
        // The first member's TeamID stands for the whole team. With the same id the cards stay and
        // only unknown members get one: after members 7 and 8, a list of 7, 8 and 9 adds a card
        // for 9 alone. Another id destroys them all first.
        if (teamId != teamDataLst[0].TeamID)
        {
            foreach (var card in goTeamInfo.Values) card.Destroy();
            goTeamInfo.Clear();
            teamId = teamDataLst[0].TeamID;
        }
        foreach (var member in teamDataLst)
            if (!goTeamInfo.ContainsKey(member.NetId)) goTeamInfo[member.NetId] = new(member, goTeamIns.Instantiate(recTeam), recMark.Instantiate(recKuang));
        CatchUpOnFollowing();
    }

    /// <summary>
    /// Somebody without a card is passed over, here and in markShowPos.
    /// </summary>
    void updateVoiceStatus(uint netId, bool isSpeaking) => goTeamInfo.GetValueOrDefault(netId)?.ShowSpeaking(isSpeaking);

    void markShowPos(bool isCleared, uint netId, Vector2 position) => goTeamInfo.GetValueOrDefault(netId)?.ShowFlag(!isCleared);

    void updateMapScaleAndPos() => CustomSettingData.Instance.Place(eCustomSelectType.Team, recTeamParent, Transform.Position.Z);
}
