/*
 * Takes the commands of a player's client on the server and hands them to his TeamSurvivalModel,
 * which decides what becomes of them. Two commands reach further: a cancelled follow also calls
 * LeaveTeam on AirshipInteraction, and OnCmdFollowsJump makes the followers jump through their own
 * ParachutingPlayerInteraction.
 */
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>Carries a player's wishes about the jump to his team, which answers them on the server.</summary>
public sealed partial class ParachutingTeamInteraction : NetWorkBehaviourBase
{
    /// <summary>
    /// Null without a CharacterNetCore or with a team model of another kind; the commands then do
    /// nothing.
    /// </summary>
    TeamSurvivalModel? Team => Get<CharacterNetCore>()?.teamModel as TeamSurvivalModel;

    /// <summary>Server: his client asks again whenever it has come back, and he may have chosen otherwise since.</summary>
    bool hasFollowedByDefault;

    // A member speaks for himself alone: a command in another's name is dropped.
    [Command]
    void OnCmdDefaultFollow(uint self)
    {
        if (self != NetId || hasFollowedByDefault || Team is not { } team) return;
        // Set only once there is a team to take the wish, so a call that came too early may be
        // repeated.
        hasFollowedByDefault = true;
        team.OnDefaultFollow(self);
    }

    [Command]
    void OnCmdFollow(uint self, uint target)
    {
        if (self == NetId) Team?.OnFollow(self, target);
    }

    [Command]
    void OnCmdCancelFollow(uint self, uint targetId)
    {
        // He leaves the formation only if the team confirms that a follow was ended.
        if (self == NetId && Team?.OnCancelFollow(self) == true) Get<AirshipInteraction>()?.LeaveTeam();
    }

    [Command]
    void OnCmdInvite(uint self, uint InviteNetId)
    {
        if (self == NetId) Team?.OnInvite(self, InviteNetId);
    }

    [Command]
    void OnCmdTransfer(uint self, uint target)
    {
        if (self == NetId) Team?.OnTransfer(self, target);
    }

    [Command]
    void OnCmdAllInvite(uint self)
    {
        if (self == NetId) Team?.OnInviteAll(self);
    }

    [Command]
    void OnCmdResponseInvite(uint selfId, uint inviteId)
    {
        if (selfId == NetId) Team?.OnResponseInvite(selfId, inviteId);
    }

    [Command]
    void OnCmdResponseTransfer(uint selfId, uint transferId)
    {
        if (selfId == NetId) Team?.OnResponseTransfer(selfId, transferId);
    }

    [Command]
    void OnCmdBusyMessage(uint netId, ParachutingMessageType parachutingMessageType) => Team?.OnResponseMessageBusy(netId, parachutingMessageType);

    /// <summary>
    /// The one who answers is the second id here, so that is the one compared with NetId.
    /// </summary>
    [Command]
    void OnCmdResponseAgreeInvite(uint invite, uint invited, bool isAgree)
    {
        if (invited == NetId) Team?.OnResponseAgreeInvite(invite, invited, isAgree);
    }

    [Command]
    void OnCmdResponseAgreeTransfer(uint transfer, uint transferrd, bool isAgree)
    {
        if (transferrd == NetId) Team?.OnResponseAgreeTransfer(transfer, transferrd, isAgree);
    }

    [Command]
    void OnCmdFollowsJump(uint[]? netIds)
    {
        // Only ids in both lists jump, each once: with Follow [4, 5] and netIds [5, 6] that is 5,
        // and only while his IsCanJump is true. A null list or a missing team gives nobody.
        foreach (var id in (Team?.GetTeamMemberParachutingData(NetId)?.Follow ?? []).Intersect(netIds ?? []))
            if (CharacterManager.GetCharacterServer(id)?.GetNetComponent<ParachutingPlayerInteraction>() is { IsCanJump: true } follower) follower.Jump();
    }
}
