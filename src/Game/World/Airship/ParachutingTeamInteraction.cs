using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>Carries a player's wishes about the jump to his team, which sets these handlers on the server.</summary>
public sealed partial class ParachutingTeamInteraction : NetWorkBehaviourBase
{
    public Action<uint>? OnDefaultFollow { get; set; }
    public Action<uint, uint>? OnFollow { get; set; }
    public Func<uint, bool>? OnCancelFollow { get; set; }
    public Action<uint, uint>? OnInvite { get; set; }
    public Action<uint, uint>? OnTransfer { get; set; }
    public Action<uint>? OnInviteAll { get; set; }
    public Action<uint, uint>? OnResponseInvite { get; set; }
    public Action<uint, uint>? OnResponseTransfer { get; set; }
    public Action<uint>? OnJump { get; set; }
    public Action<uint, ParachutingMessageType>? OnResponseMessageBusy { get; set; }
    public Action<uint, uint, bool>? OnResponseAgreeInvite { get; set; }
    public Action<uint, uint, bool>? OnResponseAgreeTransfer { get; set; }

    // A member speaks for himself alone: a command in another's name is dropped.
    [Command]
    void OnCmdDefaultFollow(uint self)
    {
        if (self == NetId) OnDefaultFollow?.Invoke(self);
    }

    [Command]
    void OnCmdFollow(uint self, uint target)
    {
        if (self == NetId) OnFollow?.Invoke(self, target);
    }

    [Command]
    void OnCmdCancelFollow(uint self, uint targetId)
    {
        if (self == NetId && OnCancelFollow?.Invoke(self) == true) Get<AirshipInteraction>()?.LeaveTeam();
    }

    [Command]
    void OnCmdInvite(uint self, uint InviteNetId)
    {
        if (self == NetId) OnInvite?.Invoke(self, InviteNetId);
    }

    [Command]
    void OnCmdTransfer(uint self, uint target)
    {
        if (self == NetId) OnTransfer?.Invoke(self, target);
    }

    [Command]
    void OnCmdAllInvite(uint self)
    {
        if (self == NetId) OnInviteAll?.Invoke(self);
    }

    [Command]
    void OnCmdResponseInvite(uint selfId, uint inviteId)
    {
        if (selfId == NetId) OnResponseInvite?.Invoke(selfId, inviteId);
    }

    [Command]
    void OnCmdResponseTransfer(uint selfId, uint transferId)
    {
        if (selfId == NetId) OnResponseTransfer?.Invoke(selfId, transferId);
    }

    [Command]
    void OnCmdBusyMessage(uint netId, ParachutingMessageType parachutingMessageType) => OnResponseMessageBusy?.Invoke(netId, parachutingMessageType);

    [Command]
    void OnCmdResponseAgreeInvite(uint invite, uint invited, bool isAgree)
    {
        if (invited == NetId) OnResponseAgreeInvite?.Invoke(invite, invited, isAgree);
    }

    [Command]
    void OnCmdResponseAgreeTransfer(uint transfer, uint transferrd, bool isAgree)
    {
        if (transferrd == NetId) OnResponseAgreeTransfer?.Invoke(transfer, transferrd, isAgree);
    }

    [Command]
    void OnCmdFollowsJump(uint[]? netIds)
    {
        var team = Get<CharacterNetCore>()?.teamModel as TeamSurvivalModel;
        foreach (var id in (team?.GetTeamMemberParachutingData(NetId)?.Follow ?? []).Intersect(netIds ?? []))
            if (CharacterManager.GetCharacterServer(id)?.GetNetComponent<ParachutingPlayerInteraction>() is { IsCanJump: true } follower) follower.Jump();
    }
}
