using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.World;

namespace Tavrin.Ui;

// Who jumps with whom: the buttons beside the cards, and the answers to them.
public sealed partial class BattleTeam
{
    const int BusyText = 299, TransferRefusedText = 300, InviteRefusedText = 302, AskedText = 416, InviteAcceptedText = 417, TransferAcceptedText = 418;
    /// <summary>From one card to the next, in canvas units.</summary>
    const float CardStep = 64;

    FollowHint recHint = null!;
    SceneObject btnFollowGo = null!, btnAllInviteGo = null!, btnCancelFollowGo = null!, recInvite = null!;
    TeamParachutingData? myData;
    /// <summary>The buttons beside the cards are shown.</summary>
    bool isFollow;
    /// <summary>How many friends are here, he himself among them.</summary>
    int friendsOnBoard;

    void BindFollowPanel()
    {
        recHint = new FollowHint(SceneObject.Node("Panel/recInviteHint"));
        recInvite = SceneObject.Node("Panel/recTeamParent/imgInvite");
        btnFollowGo = Bind("Panel/recTeamParent/btnFollow", onFollow);
        btnAllInviteGo = Bind("Panel/recTeamParent/btnInvite", onAllInvite);
        btnCancelFollowGo = Bind("Panel/btnCancelFollow", cancelFollow);
        listeners.Add(Events.UPDATE_TEAM_PARACHUTING_INFO, updateParachuteTeam);
        listeners.Add(Events.PARACHUTING_RECEIVE_INVITE, onReceiveInvite);
        listeners.Add(Events.PARACHUTING_RECEIVE_TRANSFER, onReceiveTransfer);
        listeners.Add(Events.PARACHUTING_RESPONSE_AGREE_INVITE, onAgreeInvite);
        listeners.Add(Events.PARACHUTING_RESPONSE_AGREE_TRANSFER, onAgreeTransfer);
        listeners.Add(Events.PARACHUTING_RESPONSE_BUSY, onBusy);
        listeners.Add(Events.SYNC_LOCAL_PARADROP_TO_GROUND, switchJumpParachute);

        SceneObject Bind(string path, Action click)
        {
            SceneObject.Node<Button>(path).Clicked.Add(click);
            return SceneObject.Node(path);
        }
    }

    /// <summary>The team tells only of changes, and new cards have missed those.</summary>
    void CatchUpOnFollowing()
    {
        if (CharacterManager.GetLocalTeamModel() is TeamSurvivalModel { TeamParachutingData.Count: > 0 } team) updateParachuteTeam(team.GetTeamMemberParachutingData());
    }

    void RefreshFollowPanel(CharacterNetCore? local)
    {
        var state = local is { IsLocalPlayer: true } ? local.StateComp : null;
        // Whoever has waved on the deck is no longer Ready.
        var isOnDeck = state is { CurStateType: EStateType.Ready }
            || state != null && MatchRules.IsSurvival && !MatchRules.IsFight;
        var isBeforeJump = isOnDeck || state is { CurSubStateType: ESubStateType.Airplane };
        var offers = isBeforeJump && myData != null ? goTeamInfo.Values.Where(card => card.netId != myData.NetId && card.Following.OffersAnything).ToList() : [];
        // Its key only invites. The other choices are for a free pointer.
        btnFollowGo.Active = offers.Exists(static card => !Input.IsMouseCaptured || card.Following.CanBeInvited || card.Following.IsAsked);
        isFollow &= btnFollowGo.Active && !Input.IsMouseCaptured;
        btnAllInviteGo.Active = recInvite.Active = isFollow;
        btnCancelFollowGo.Active = myData is { Target: >= 0 } && (isOnDeck || state is { CurStateType: EStateType.ParachutingState });
        foreach (var card in goTeamInfo.Values) card.Following.Refresh(isOpen: isFollow && card.netId != myData?.NetId);
        recHint.Refresh();
        if (offers.Count > 0 && state is { CurSubStateType: ESubStateType.Airplane }) AskFriends();
    }

    /// <summary>
    /// On board, the first of the friends who have given one team code asks the others, unless one of them was quicker. Whoever has lost his
    /// line is asked when he is back.
    /// </summary>
    void AskFriends()
    {
        var friends = goTeamInfo.Values.Count(IsFriendHere);
        var hasSomebodyCome = friends > friendsOnBoard;
        friendsOnBoard = friends;
        if (!hasSomebodyCome || friends == 1) return;
        if (CharacterDataManager.instance is not { PlaysWithFriends: true } || myData is { Target: >= 0 } || recHint.IsOpen) return;
        if (goTeamInfo.Values.Where(IsFriendHere).MinBy(static card => card.index)?.netId == myData?.NetId) onAllInvite();
    }

    static bool IsFriendHere(PDetailInfo card) => CharacterManager.GetCharacterClient(card.netId)?.CharData is { IsRealPlayer: true, isOffline: false };

    void updateParachuteTeam(TeamParachutingData[] records)
    {
        if (records.Length == 0)
        {
            Log.logError("队员信息为空");
            return;
        }
        var localId = CharacterManager.GetLocalIdentity()?.NetId;
        myData = Array.Find(records, record => record.NetId == localId);
        if (myData == null)
        {
            Log.log("获取不到自己的信息,此时队伍中已经有:", string.Join(' ', records.Select(static record => $"netId:{record.NetId} playerid：{record.PlayerID}")));
            return;
        }

        var height = records.Length * CardStep;
        recInvite.Rect!.Size = recInvite.Rect.Size with { Y = height };
        btnFollowGo.Rect!.AnchoredPosition = btnFollowGo.Rect.AnchoredPosition with { Y = height };
        btnAllInviteGo.Rect!.AnchoredPosition = btnAllInviteGo.Rect.AnchoredPosition with { Y = height };
        foreach (var record in records) refreshPersonStatus(record, myData);
    }

    void refreshPersonStatus(TeamParachutingData member, TeamParachutingData me)
    {
        if (!goTeamInfo.TryGetValue(member.NetId, out var card)) return;
        card.Following.setPlayerStatus(member.Target >= 0 ? goTeamInfo.GetValueOrDefault((uint)member.Target) : null);
        if (member == me) return;
        card.Following.Offer(FollowOptions.For(member, me));
        if (me.Target == member.NetId) recHint.CloseIfFrom(member.NetId, eTeamStatus.Invite);
        // Two may have asked each other at once, and he was the first to agree. And nobody follows one who has jumped already.
        if (member.Target == me.NetId || member.IsJump) recHint.CloseIfFrom(member.NetId);
    }

    /// <summary>The key asks everybody. With the mouse free one can choose whom.</summary>
    void onFollow()
    {
        if (Input.IsMouseCaptured) onAllInvite();
        else isFollow = !isFollow;
    }

    void onAllInvite()
    {
        foreach (var card in goTeamInfo.Values)
            if (card.netId != myData?.NetId && card.Following.CanBeInvited) card.Following.Invite();
        if (goTeamInfo.Values.Any(static card => card.Following.IsAsked)) LuaHelper.ShowFlowText(AskedText);
    }

    void cancelFollow()
    {
        if (myData is { Target: >= 0 }) EventCenter.fire(Events.PARACHUTING_CANCEL_FOLLOW, (uint)myData.Target);
        else Log.logError("跟随信息有误");
    }

    void switchJumpParachute() => recHint.Close();

    void onReceiveInvite(uint sender) => Receive(sender, eTeamStatus.Invite);

    void onReceiveTransfer(uint sender) => Receive(sender, eTeamStatus.Turn);

    void onAgreeInvite(uint member, bool agreed) => OnAnswered(member, agreed ? InviteAcceptedText : InviteRefusedText);

    void onAgreeTransfer(uint member, bool agreed) => OnAnswered(member, agreed ? TransferAcceptedText : TransferRefusedText);

    static void onBusy(ParachutingMessageType kind) => LuaHelper.ShowFlowText(BusyText);

    void Receive(uint sender, eTeamStatus kind)
    {
        if (sender == myData?.NetId) return;
        // He may ask while this client still loads, and has no card for him.
        if (goTeamInfo.TryGetValue(sender, out var card)) recHint.Receive(card, kind);
        else Log.log("找不到对应id的个人信息");
    }

    void OnAnswered(uint member, int answerText)
    {
        if (!goTeamInfo.TryGetValue(member, out var card))
        {
            Log.log("接受到的id有误");
            return;
        }
        card.Following.EndWait();
        LuaHelper.CallShowFlowMsg(card.Name + LanguageUtil.GetDescTextByKey(answerText));
    }
}
