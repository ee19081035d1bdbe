/*
 * Turns HUD events into commands that carry the local player's NetId, and keeps the team records
 * that come back before firing them on to the HUD. The questions of who leads, who follows and
 * whether the jump control shows are answered from those kept records, so the answers are as old
 * as the last update. Listeners live from onClientAddListenerLocal to onClientRemoveListenerLocal.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Home;
using Tavrin.Settings;

namespace Tavrin.World;

// The local player's side: wishes from the HUD go to the server, and the team's records go to the HUD.
public sealed partial class ParachutingTeamInteraction
{
    readonly Subscriptions listeners = new();
    /// <summary>
    /// Empty until the first update, so until then IsFollowing is false and the HUD gets an empty
    /// list.
    /// </summary>
    TeamParachutingData[] _teamPlayerDatas = [];
    TeamData[] _teamDatas = [];

    public bool IsFollowing => GetSefTeamData() is { Target: >= 0 };

    public TeamParachutingData? GetMemberData(uint MemberId) => Array.Find(_teamPlayerDatas, record => record.NetId == MemberId);

    public TeamParachutingData? GetSefTeamData() => GetMemberData(NetId);

    /// <summary>The record of the local player's leader.</summary>
    public TeamParachutingData? GetTargetTeamData() => Array.Find(_teamPlayerDatas, record => record.Follow?.Contains(NetId) == true);

    /// <summary>
    /// Tells the member's place in the team, not his tie to the local player. Say 7 leads 9: the
    /// record of 7 has 9 in Follow, and that of 9 has Target 7. Asking for 9 gives Follower, asking
    /// for 7 gives Leader. The first record that names him decides.
    /// </summary>
    public TeamRelationship GetTeamRelationShip(uint menberId)
    {
        foreach (var record in _teamPlayerDatas)
        {
            if (record.Follow?.Contains(menberId) == true) return TeamRelationship.Follower;
            if (record.Target == menberId) return TeamRelationship.Leader;
        }
        return TeamRelationship.None;
    }

    public void DefaultFollow() => CmdDefaultFollow(NetId);

    public void Follow(uint targetNetId) => CmdFollow(NetId, targetNetId);

    public void CancelFollow(uint targetId) => CmdCancelFollow(NetId, targetId);

    public void RequestInvite(uint target) => CmdInvite(NetId, target);

    public void RequestInviteAll() => CmdAllInvite(NetId);

    public void RequestTransfer(uint target) => CmdTransfer(NetId, target);

    /// <summary>
    /// Agree sends two commands, the follow itself and then the answer to the one who invited.
    /// Cancel sends the answer alone, Busy the message alone.
    /// </summary>
    public void ResponseInvite(uint target, ResponseType type)
    {
        if (type == ResponseType.Busy) CmdBusyMessage(target, ParachutingMessageType.InviteBusy);
        if (type == ResponseType.Agree) CmdFollow(NetId, target);
        if (type is ResponseType.Agree or ResponseType.Cancel) CmdResponseAgreeInvite(target, NetId, type == ResponseType.Agree);
    }

    /// <summary>
    /// The own NetId goes first in CmdResponseTransfer but second in CmdResponseAgreeTransfer; the
    /// server compares it at just those places, so a swap would get the command dropped.
    /// </summary>
    public void ResponseTransfer(uint target, ResponseType success)
    {
        if (success == ResponseType.Busy) CmdBusyMessage(target, ParachutingMessageType.TransferBusy);
        if (success == ResponseType.Agree) CmdResponseTransfer(NetId, target);
        if (success is ResponseType.Agree or ResponseType.Cancel) CmdResponseAgreeTransfer(target, NetId, success == ResponseType.Agree);
    }

    public override void onClientAddListenerLocal()
    {
        listeners.Add(Events.CAN_JUMP_PARACHUTING, OnCanJump);
        listeners.Add(Events.PARACHUTING_FOLLOW, Follow);
        listeners.Add(Events.PARACHUTING_DEFAULT_FOLLOW, DefaultFollow);
        listeners.Add(Events.PARACHUTING_CANCEL_FOLLOW, CancelFollow);
        listeners.Add(Events.PARACHUTING_REQUEST_INVITE, RequestInvite);
        listeners.Add(Events.PARACHUTING_REQUEST_TRANSFER, RequestTransfer);
        listeners.Add(Events.PARACHUTING_REQUEST_INVITEALL, RequestInviteAll);
        listeners.Add(Events.PARACHUTING_RESPONSE_INVITE, ResponseInvite);
        listeners.Add(Events.PARACHUTING_RESPONSE_TRANSFER, ResponseTransfer);
        listeners.Add(Events.UPDATE_TEAM_INFO, UpdateTeamInfo);
        listeners.Add(Events.JUMP_PARADROP, OnLeaderJumpParachuting);
        listeners.Add(Events.UPDATE_TEAM_PARACHUTING_INFO, UpdateParachutingTeamInfo);
        listeners.Add(Events.LOCAL_CLIENT_CREATE_PLAYER_OVER, onClientPlayerLoadOver);
        listeners.Add(Events.CLIENT_RESPON_TEAMMODEL, OnInitTeamModel);
        // Comes after the listeners, since the answer arrives as CLIENT_RESPON_TEAMMODEL and would
        // otherwise be missed.
        EventCenter.fire(Events.CLIENT_REQUEST_TEAMMODEL);
        SendDefaultFollow();
    }

    public override void onClientRemoveListenerLocal() => listeners.Clear();

    /// <summary>
    /// Goes by way of the event, so DefaultFollow must be subscribed before this is called.
    /// </summary>
    static void SendDefaultFollow()
    {
        if (GameSettings.Instance.SwitchSetting.FollowsByDefault) EventCenter.fire(Events.PARACHUTING_DEFAULT_FOLLOW);
    }

    void UpdateParachutingTeamInfo(TeamParachutingData[] records)
    {
        _teamPlayerDatas = records;
        EventCenter.fire(Events.UPDATE_TEAM_PARACHUTING_HUD, records, NetId);
        // These records may have begun or ended a follow, which decides whether he may use the
        // jump control.
        UpdateCanJump();
    }

    void UpdateTeamInfo(TeamData[] teamDatas)
    {
        _teamDatas = teamDatas;
        EventCenter.fire(Events.UPDATE_TEAM_INFO_HUD, teamDatas, NetId);
    }

    /// <summary>
    /// Shows the kept records again, for updates that came before the player was there.
    /// </summary>
    void onClientPlayerLoadOver(uint netId, CharacterNetCore player)
    {
        EventCenter.fire(Events.UPDATE_TEAM_PARACHUTING_HUD, _teamPlayerDatas, netId);
        EventCenter.fire(Events.UPDATE_TEAM_INFO_HUD, _teamDatas, netId);
    }

    void OnInitTeamModel(TeamModel model)
    {
        // Team models of other kinds have no jump records and are passed over.
        if (model is not TeamSurvivalModel team) return;
        UpdateParachutingTeamInfo(team.GetTeamMemberParachutingData());
        UpdateTeamInfo(team.GetAllTeamDataArr());
    }

    /// <summary>
    /// Both must hold. One who leaves his leader while IsCanJump is true thus gets the control with
    /// the next records.
    /// </summary>
    void UpdateCanJump() =>
        EventCenter.fire(Events.SWITCH_JUMP_PARACHUTING_CTRL, !IsFollowing && Get<ParachutingPlayerInteraction>() is { IsCanJump: true });

    /// <summary>
    /// A follower gets neither control nor guide, since his leader's jump takes him along.
    /// </summary>
    void OnCanJump()
    {
        if (IsFollowing) return;
        EventCenter.fire(Events.SWITCH_JUMP_PARACHUTING_CTRL, true);
        EventCenter.fire(Events.MSG_GUIDE_START_INDEX, GuideType.Parachuting);
    }

    /// <summary>
    /// The same event has ParachutingPlayerInteraction ask for the leader's own jump; this one
    /// sends his followers after him.
    /// </summary>
    void OnLeaderJumpParachuting()
    {
        if (GetSefTeamData() is { Follow: { Length: > 0 } followers }) CmdFollowsJump(followers);
    }
}
