/*
 * Plays through the requests by which two team mates agree to parachute together: inviting,
 * handing over the lead, following, refusing and jumping. Most tests start from Duo, which gives a
 * HUD, the mate's net id and a trace of the answers sent. Requests reach the HUD as fired events,
 * while the mate's own acts are run as commands on his character. After either, the battle is
 * usually run for a moment before the shown widgets and the traced events are compared.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Ui;
using Tavrin.World;
using static Tavrin.Ui.eTeamStatus;

namespace Tavrin.Battle.Tests;

public class FollowPanelTests
{
    const string Hint = "BattleTeam/Panel/recInviteHint", Choice = "BattleTeam/Panel/recTeamParent/btnInvite";
    /// <summary>
    /// These serve as net ids and as leader targets alike, where -1 stands for following no one.
    /// </summary>
    const int Nobody = -1, Me = 1, Mate = 2, Third = 3;

    [Theory]
    [InlineData(Nobody, Nobody, false, false, Follow, Invite), InlineData(Nobody, Nobody, true, false, Turn, Invite)]
    [InlineData(Me, Nobody, true, false, Turn, InviteDirty), InlineData(Nobody, Mate, false, false, CancelFollow, InviteDirty)]
    [InlineData(Third, Third, false, false, InviteDirty, InviteDirty), InlineData(Nobody, Third, false, false, Follow, Invite)]
    [InlineData(Nobody, Nobody, false, true, InviteDirty, InviteDirty), InlineData(Nobody, Mate, false, true, CancelFollow, InviteDirty)]
    public void A_card_offers_what_can_be_asked_of_its_member(int hisLeader, int myLeader, bool iLead, bool hasJumped, eTeamStatus first, eTeamStatus second) =>
        Assert.Equal(new FollowOptions(first, second), FollowOptions.For(
            new TeamParachutingData { NetId = Mate, Target = hisLeader, IsJump = hasJumped },
            new TeamParachutingData { NetId = Me, Target = myLeader, Follow = iLead ? [Third] : [] }));

    [Theory, InlineData(true), InlineData(false)]
    public void Left_alone_an_invitation_is_accepted_and_the_lead_is_not(bool isInvitation)
    {
        var (hud, mate, trace) = Duo();
        var request = isInvitation ? Events.PARACHUTING_RECEIVE_INVITE : Events.PARACHUTING_RECEIVE_TRANSFER;
        EventCenter.fire(request, mate);
        // This one arrives while the first question is still open. It is answered Busy at once and
        // must not replace or restart the open question.
        EventCenter.fire(Events.PARACHUTING_RECEIVE_INVITE, mate);
        // The question is still open after 3.9 seconds and gone after 3.9 + 1.2 = 5.1, so its time
        // runs out between the two.
        hud.Battle.Run(seconds: 3.9);
        Assert.Equal([$"PARACHUTING_RESPONSE_INVITE {mate} Busy"], trace.Take());
        Assert.True(hud.Shows(Hint));

        hud.Battle.Run(seconds: 1.2);

        // Take also empties the trace, so the Busy from before is not seen here again.
        Assert.Equal(isInvitation ? [$"PARACHUTING_RESPONSE_INVITE {mate} Agree"] : [], trace.Take());
        Assert.Equal((false, isInvitation), (hud.Shows(Hint), hud.Shows("BattleTeam/Panel/btnCancelFollow")));
        // Only an accepted invitation makes him a follower, and only then is there a cancel button
        // whose label can be measured.
        if (!isInvitation) return;
        var words = hud["BattleTeam/Panel/btnCancelFollow/Label"].Get<Text>()!;
        // The lower bound proves that the words fit into their box, the upper one that the box is
        // not much wider than they need.
        Assert.InRange(words.Rect.Width - words.PreferredWidth, 0, 20);
        HudRig.Tap(EKey.J);
        Assert.True(HudTile.PixelsOf(HudRig.FindView("BattleMotionShowView/box")!.Rect!).Max.Y < HudTile.PixelsOf(words.Rect.SceneObject.Parent!.Rect!).Min.Y, "the emotes cover it");
    }

    [Theory, InlineData(true, false), InlineData(false, true), InlineData(true, true)]
    public void A_question_closes_once_one_of_the_two_follows_the_other(bool isInvitation, bool mateFollows)
    {
        var (hud, mate, _) = Duo();
        EventCenter.fire(isInvitation ? Events.PARACHUTING_RECEIVE_INVITE : Events.PARACHUTING_RECEIVE_TRANSFER, mate);
        Assert.True(hud.Shows(Hint));
        // Whichever of the two follows, the question has lost its point, so both directions are
        // tried with both kinds of question.
        var (follower, leader) = mateFollows ? (mate, hud.Player.NetId) : (hud.Player.NetId, mate);
        TestBattle.Command(CharacterManager.GetCharacterClient(follower)!.Get<ParachutingTeamInteraction>()!, "CmdFollow", follower, leader);
        hud.Battle.Run(seconds: 0.2);
        Assert.False(hud.Shows(Hint));

        // The follower's card has the number and the colour of his leader's mark.
        var cards = hud.ShownChildren("BattleTeam/Panel/recTeamParent/recTeam");
        var (me, him) = (cards[0], cards[1]);
        var badge = Assert.Single(cards, static card => card.Node("imgFollow").Active);
        // The first card is the player's own and the second the mate's. If the mate follows, his
        // card bears 1, the player's number; if the player follows, his own card bears 2.
        Assert.Same(mateFollows ? him : me, badge);
        Assert.Equal(mateFollows ? ("1", "huang1") : ("2", "cheng2"), (badge.Node<Text>("imgFollow/txtFollow").Value, badge.Node<Image>("imgFollow").Sprite!.Name));
    }

    [Fact]
    public void Whoever_writes_can_read_the_question_beside_the_chat_and_no_list_of_keys_below_its_lines()
    {
        var (hud, mate, _) = Duo();
        EventCenter.fire(Events.PARACHUTING_RECEIVE_INVITE, mate);
        // A second round proves that closing the chat restores everything, so that opening it
        // again has the same effect.
        for (var time = 0; time < 2; time++)
        {
            HudRig.Tap(EKey.Enter);
            var (chat, question) = (HudTile.PixelsOf(hud["TalkSubView"].Rect!), HudTile.PixelsOf(hud[Hint].Rect!));
            Assert.True(hud.Shows("TalkSubView") && hud.Shows(Hint) && question.Min.X > chat.Max.X);
            Assert.True(question.Max.Y < HudTile.PixelsOf(hud["BattleReady"].Rect!).Min.Y);
            // The list of keys is hidden by its scale and not by being switched off, hence the
            // look at LocalScale here and the 1 after Escape.
            Assert.Equal(0, hud["WarmUp"].Transform.LocalScale.X);
            HudRig.Tap(EKey.Escape);
            Assert.True(HudTile.PixelsOf(hud[Hint].Rect!).Min.X < chat.Max.X);
            Assert.Equal(1, hud["WarmUp"].Transform.LocalScale.X);
        }
    }

    [Fact]
    public void A_refusal_can_keep_requests_away_for_ten_seconds()
    {
        var (hud, mate, trace) = Duo();
        EventCenter.fire(Events.PARACHUTING_RECEIVE_INVITE, mate);
        hud[Hint + "/Toggle"].Get<Toggle>()!.IsOn = true;
        // The refusal and nine seconds lie within the ten, so the next request must not show. A
        // further 1.5 seconds make 10.5, and the same request gets through.
        HudRig.Tap(EKey.N, thenSeconds: 9);
        EventCenter.fire(Events.PARACHUTING_RECEIVE_TRANSFER, mate);
        Assert.False(hud.Shows(Hint));

        hud.Battle.Run(seconds: 1.5);
        EventCenter.fire(Events.PARACHUTING_RECEIVE_TRANSFER, mate);

        // The tick does not outlast its ten seconds: the question comes back with the toggle off,
        // so another refusal would not silence requests unless it is ticked again.
        Assert.Equal((true, false), (hud.Shows(Hint), hud[Hint + "/Toggle"].Get<Toggle>()!.IsOn));
        // A single line also proves that the request that was kept away got no answer, not even
        // Busy.
        Assert.Equal([$"PARACHUTING_RESPONSE_INVITE {mate} Cancel"], trace.Lines);
    }

    [Fact]
    public void One_key_asks_the_team_to_jump_along_and_the_choice_by_mouse_closes_with_Alt()
    {
        var (hud, mate, _) = Duo();
        // The trace from Duo records answers alone, so requests need one of their own.
        var asked = new EventTrace().Of(Events.PARACHUTING_REQUEST_INVITE);
        // Whoever has waved can still ask.
        TestBattle.Command(hud.Battle.Player.SyncNetComp, "Cmd_DisplayAction", Configs.Expression_Action.Keys.First());
        hud.Battle.Run(seconds: 0.5);
        HudRig.Tap(EKey.U);
        // Pressed again it waits for the answer, and does not find him busy with the question.
        HudRig.Tap(EKey.U);
        Assert.Equal([$"PARACHUTING_REQUEST_INVITE {mate}"], asked.Take());
        Assert.False(hud.Shows(Choice));

        HudRig.Hold(EKey.LeftAlt);
        hud["BattleTeam/Panel/recTeamParent/btnFollow"].Get<Button>()!.Click();
        hud.Battle.Run(seconds: 0.1);
        Assert.True(hud.Shows(Choice));
        HudRig.Hold(EKey.LeftAlt, isDown: false);
        hud.Battle.Run(seconds: 0.1);
        Assert.False(hud.Shows(Choice));
        // Opening the choice and letting go of Alt must not send a request by itself. The trace
        // was emptied by Take above, so a new line would show.
        Assert.Empty(asked.Lines);
    }

    [Theory, InlineData("btn2", "CmdResponseAgreeInvite", "mate declined", "mate jumps along with you")]
    [InlineData("btn1", "CmdResponseAgreeTransfer", "mate declined the lead", "mate leads the jump now")]
    public void Who_answers_is_named_and_who_declines_can_be_asked_again_at_once(string button, string answer, string no, string yes)
    {
        const string Row = "BattleTeam/Panel/recTeamParent";
        var (hud, mate, _) = Duo();
        var client = CharacterManager.GetCharacterClient(mate)!.Get<ParachutingTeamInteraction>()!;
        // The lead is offered to somebody who follows.
        if (button == "btn1") TestBattle.Command(client, "CmdDefaultFollow", mate);
        HudRig.Hold(EKey.LeftAlt);
        hud[Row + "/btnFollow"].Get<Button>()!.Click();
        hud.Battle.Run(seconds: 0.1);
        var ask = hud[Row].GetAllInChildren<Button>().Single(each => each.SceneObject.ActiveInScene && each.SceneObject.Name == button);
        // The refusal comes first on purpose: the second click can only work if the refusal has
        // brought the button back.
        foreach (var agrees in new[] { false, true })
        {
            ask.Click();
            hud.Battle.Run(seconds: 0.3);
            // The hourglass is looked up beside the button, under the same parent, and the two
            // swap places: a click hides the button and shows the hourglass, and an answer of
            // either kind swaps them back.
            var hourglass = ask.SceneObject.Parent!.Node("recWait");
            Assert.Equal((false, true), (ask.SceneObject.Active, hourglass.Active));
            TestBattle.Command(client, answer, hud.Player.NetId, mate, agrees);
            hud.Battle.Run(seconds: 0.1);
            Assert.Equal((true, false, agrees ? yes : no), (ask.SceneObject.Active, hourglass.Active, HudRig.FindView("FlowMsgView")!.GetInChildren<Text>()!.Value));
            hud.Battle.Run(seconds: 3);
        }
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Whoever_asks_somebody_busy_is_told_so(bool isInvitation)
    {
        var (hud, _, _) = Duo();
        // One client both asks and answers here.
        EventCenter.fire(isInvitation ? Events.PARACHUTING_RESPONSE_INVITE : Events.PARACHUTING_RESPONSE_TRANSFER, hud.Player.NetId, ResponseType.Busy);
        hud.Battle.Run(seconds: 0.1);
        Assert.Equal("They are busy", HudRig.FindView("FlowMsgView")!.GetInChildren<Text>()!.Value);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void On_board_friends_with_a_team_code_are_asked_by_themselves(bool haveCode)
    {
        var (hud, mate, _) = Duo();
        CharacterDataManager.instance!.PlaysWithFriends = haveCode;
        var asked = new EventTrace().Of(Events.PARACHUTING_REQUEST_INVITE);
        // The request is expected only on board, so the flight is run to the point where jumping
        // is possible, and half a second more leaves time for it to go out.
        hud.Battle.FlyUntil(ParachutingState.CanJumpPoint).Run(seconds: 0.5);
        Assert.Equal(haveCode ? [$"PARACHUTING_REQUEST_INVITE {mate}"] : [], asked.Lines);
    }

    [Fact]
    public void A_friend_who_has_lost_his_line_is_asked_when_he_is_back()
    {
        var (hud, mate, _) = Duo();
        CharacterDataManager.instance!.PlaysWithFriends = true;
        var data = CharacterManager.GetCharacterClient(mate)!.CharData;
        data.isOffline = true;
        var asked = new EventTrace().Of(Events.PARACHUTING_REQUEST_INVITE);
        hud.Battle.FlyUntil(ParachutingState.CanJumpPoint).Run(seconds: 0.5);
        // The empty trace proves that no request was spent on him while he was away. The one line
        // below then shows that it was put off and not dropped, and that it goes out once.
        Assert.Empty(asked.Lines);
        data.isOffline = false;
        hud.Battle.Run(seconds: 0.5);
        Assert.Equal([$"PARACHUTING_REQUEST_INVITE {mate}"], asked.Lines);
    }

    [Fact]
    public void Who_follows_a_friend_before_they_are_on_board_does_not_ask_him_back()
    {
        var (hud, mate, answers) = Duo();
        CharacterDataManager.instance!.PlaysWithFriends = true;
        var asked = new EventTrace().Of(Events.PARACHUTING_REQUEST_INVITE);
        const string Button = "BattleTeam/Panel/recTeamParent/btnFollow";
        // The button has to be there at first, or its absence further down would prove nothing.
        Assert.True(hud.Shows(Button));
        EventCenter.fire(Events.PARACHUTING_RECEIVE_INVITE, mate);
        HudRig.Tap(EKey.Y);
        // The agreement makes the player a follower before the flight. That is why the flag for
        // friends leads to no request of his own on board.
        Assert.Equal([$"PARACHUTING_RESPONSE_INVITE {mate} Agree"], answers.Lines);
        hud.Battle.FlyUntil(ParachutingState.CanJumpPoint).Run(seconds: 0.5);
        Assert.Empty(asked.Lines);

        // With nobody to invite, the key would do nothing.
        Assert.False(hud.Shows(Button));
        HudRig.Hold(EKey.LeftAlt);
        Assert.True(hud.Shows(Button));
    }

    [Fact]
    public void Nobody_is_left_to_jump_with_once_the_only_mate_has_jumped()
    {
        const string Button = "BattleTeam/Panel/recTeamParent/btnFollow";
        var (hud, mate, _) = Duo();
        hud.Battle.FlyUntil(ParachutingState.CanJumpPoint).Run(seconds: 0.5);
        Assert.True(hud.Shows(Button));
        // The jump is run as the mate's own command, so the HUD has to learn of it from his
        // changed state.
        TestBattle.Command(CharacterManager.GetCharacterClient(mate)!.Get<ParachutingPlayerInteraction>()!, "CmdJump");
        hud.Battle.Run(seconds: 0.5);
        Assert.False(hud.Shows(Button));
        Assert.True(hud.Shows("Parachute/btnJump"), "his mate has taken the way out with him");
    }

    [Fact]
    public void Nobody_agrees_to_jump_with_somebody_who_has_jumped()
    {
        var (hud, mate, answers) = Duo();
        hud.Battle.FlyUntil(ParachutingState.CanJumpPoint).Run(seconds: 0.5);
        EventCenter.fire(Events.PARACHUTING_RECEIVE_INVITE, mate);
        Assert.True(hud.Shows(Hint));
        TestBattle.Command(CharacterManager.GetCharacterClient(mate)!.Get<ParachutingPlayerInteraction>()!, "CmdJump");
        hud.Battle.Run(seconds: 0.2);
        Assert.False(hud.Shows(Hint));
        // Left alone, an invitation is accepted when its time is up. Waiting for the full time
        // proves that closing the question has also called off that agreement.
        hud.Battle.Run(FollowHint.ShownSeconds);
        Assert.Empty(answers.Lines);
    }

    /// <summary>
    /// The mate joins before the HUD is built, and the trace starts last, so it holds nothing from
    /// the set-up. It listens to the two answer events and to no requests.
    /// </summary>
    static (HudRig Hud, uint Mate, EventTrace Answers) Duo()
    {
        var battle = TestBattle.SurvivalByAirship(teamSize: 2);
        var mate = battle.AddPlayer("mate", TestBattle.PlayerId).NetId;
        return (new HudRig(battle), mate, new EventTrace().Of(Events.PARACHUTING_RESPONSE_INVITE).Of(Events.PARACHUTING_RESPONSE_TRANSFER));
    }
}
