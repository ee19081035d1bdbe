/*
 * Passes each request to the other member's connection, where the client handlers at the end turn
 * it into a local event. Only OnResponseInvite and OnResponseTransfer change who follows whom; the
 * two Agree methods merely tell the asker the answer. For a yes to an offer, OnResponseTransfer
 * must run before OnResponseAgreeTransfer, since both remove the offer and the lead passes only if
 * the first finds it.
 */
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Battle;

// The server relays between members: an invitation to follow, an offer of the lead, and their answers.
public sealed partial class TeamSurvivalModel
{
    /// <summary>Offers of the lead that have no answer yet.</summary>
    readonly HashSet<(uint Giver, uint Taker)> offers = [];

    public void OnInvite(uint self, uint target)
    {
        if (AreOnBoard(self, target)) TargetInvited(ConnectionOf(target), self);
    }

    public void OnTransfer(uint self, uint target)
    {
        if (!AreOnBoard(self, target)) return;
        // The pair is ordered, giver first, and a set keeps it once: a repeated offer is sent
        // again but can be accepted only once.
        offers.Add((self, target));
        TargetTransfer(ConnectionOf(target), self);
    }

    public void OnInviteAll(uint self) => RpcInvitedAllFollow(self);

    public void OnResponseInvite(uint self, uint target)
    {
        EngineLog.Info($"OnResponseInvite:{target}");
        // If the target himself follows somebody, the follower ends up with that leader: 7
        // accepting 5, who follows 3, follows 3.
        OnFollow(self, target);
    }

    public void OnResponseTransfer(uint self, uint target)
    {
        // Here self is the taker, so the pair is turned round: 5 offers to 8, (5, 8) is stored,
        // and the yes comes as self 8, target 5.
        if (offers.Remove((target, self))) TransferSuccess(self, target);
    }

    public void OnResponseMessageBusy(uint asker, ParachutingMessageType type) => TargetMessageBusy(ConnectionOfAsker(asker), type);

    /// <summary>One of them may have jumped while the yes was on its way.</summary>
    public void OnResponseAgreeInvite(uint inviter, uint invited, bool isAgree)
    {
        if (!isAgree || AreOnBoard(inviter, invited)) TargetResponseAgreeInvite(ConnectionOfAsker(inviter), invited, isAgree);
    }

    public void OnResponseAgreeTransfer(uint offerer, uint receiver, bool isAgree)
    {
        offers.Remove((offerer, receiver));
        TargetResponseAgreeTransfer(ConnectionOfAsker(offerer), receiver, isAgree);
    }

    bool AreOnBoard(uint self, uint target) => Following.OnBoard(self) != null && Following.OnBoard(target) != null;

    /// <summary>
    /// An asker outside the team is logged and still gets null; a member whom no connection plays
    /// gives null without the error.
    /// </summary>
    Connection? ConnectionOfAsker(uint asker)
    {
        if (!TeamMemberCharacterNetCore.ContainsKey(asker)) EngineLog.Error($"memberId is not exist team{asker}");
        return ConnectionOf(asker);
    }

    [TargetCall] void OnTargetInvited(uint inviter) => EventCenter.fire(Events.PARACHUTING_RECEIVE_INVITE, inviter);

    [ClientCall] void OnRpcInvitedAllFollow(uint inviter) => EventCenter.fire(Events.PARACHUTING_RECEIVE_INVITE, inviter);

    [TargetCall] void OnTargetTransfer(uint offerer) => EventCenter.fire(Events.PARACHUTING_RECEIVE_TRANSFER, offerer);

    [TargetCall] void OnTargetMessageBusy(ParachutingMessageType type) => EventCenter.fire(Events.PARACHUTING_RESPONSE_BUSY, type);

    [TargetCall]
    void OnTargetResponseAgreeInvite(uint invited, bool isAgree) => EventCenter.fire(Events.PARACHUTING_RESPONSE_AGREE_INVITE, invited, isAgree);

    [TargetCall]
    void OnTargetResponseAgreeTransfer(uint receiver, bool isAgree) => EventCenter.fire(Events.PARACHUTING_RESPONSE_AGREE_TRANSFER, receiver, isAgree);
}
